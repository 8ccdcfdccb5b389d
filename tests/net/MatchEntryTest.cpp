// With what, and where, a player may play a match: the local server's checks before it and at its report.
#include "ServerFixture.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/StageInfo.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/DeckPackets.h"
#include "net/packets/EventStagePackets.h"
#include "net/packets/StagePackets.h"
#include "server/Schedules.h"
#include "server/account/TestAccount.h"

using namespace vyr;

namespace {

// The tests log a new test account in, send requests through the guest as a game would, and
// compare the result code that comes back. What a code can't tell, such as rubies, stamina or a
// mission's counter, they read from the account object that the server itself holds, and they set
// up awkward states there as well. A refusal is often followed by a look at that state, as a
// refused request must cost nothing.
constexpr int32_t tuesdays = 2, dungeonStage = 500201;

// The guest and the account are two ends of one player: what the guest asks for shows in the
// account, and what a test writes into the account counts for the next request. This works only
// while the server keeps using the object it gave out in the constructor.
class MatchEntry : public ServerFixture {
  protected:
    MatchEntry() {
        AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now);
        guest = LogIn({created.Id, created.IdKey});
        account = server->Accounts().Get(created.Id, now);
    }
    void EnterDungeon() {
        RequestDayDungeonStageEnter enter;
        enter.DungeonId = tuesdays;
        enter.StageClassId = dungeonStage;
        guest->Get<ResponseDayDungeonStageEnter>(enter);
    }
    // Each save starts from Normal_1 as the server has it at that moment, even when the change
    // then names another kind of squad. An accepted change to Normal_1 is therefore where the next
    // save begins.
    ResultCode Save(const std::function<void(DeckInstance&)>& change) {
        RequestDeckEdit edit;
        edit.Deck = std::make_shared<DeckInstance>(*account->FindDeck(DeckType::Normal_1));
        change(*edit.Deck);
        return guest->Ask(edit).Code;
    }
    int32_t Rubies() { return account->Player->Property->GetProperty(PropertyType::RubyCommon); }

    std::unique_ptr<ServerGuest> guest;
    std::shared_ptr<PlayerAccount> account;
};

TEST_F(MatchEntry, AMatchIsReportedAsItWasEntered) {
    RequestStageClear asStory;
    asStory.StageClassId = dungeonStage;
    asStory.Star = StageClearInstance::Star::Star_All;
    EnterDungeon();
    EXPECT_EQ(guest->Ask(asStory).Code, ResultCode::StageLastIdError);

    RequestDayDungeonStageClear elsewhere;
    elsewhere.DungeonId = 1;
    elsewhere.StageClassId = dungeonStage;
    elsewhere.ClearStar = StageClearInstance::Star::Star_All;
    // The refused report below must leave this match open, since the corrected one is sent without
    // entering again. The third report fails because the success before it has closed the match.
    EnterDungeon();
    EXPECT_EQ(guest->Ask(elsewhere).Code, ResultCode::StageLastIdError);
    elsewhere.DungeonId = tuesdays;
    EXPECT_EQ(guest->Ask(elsewhere).Code, ResultCode::Success) << "a wrong report has ended the match";
    EXPECT_EQ(guest->Ask(elsewhere).Code, ResultCode::StageLastIdError);

    RequestStageEnter enter;
    enter.StageClassId = asStory.StageClassId = 700101;
    enter.DeckType = DeckType::Normal_1;
    // The match is entered as part of an event, so the story's report is refused though it names
    // the same stage. at(0) throws if no event is open at this time.
    enter.EventStageScheduleId = server->Schedules().GetOpen<EventStageScheduleInstance>(now).at(0)->Id;
    guest->Get<ResponseStageEnter>(enter);
    EXPECT_EQ(guest->Ask(asStory).Code, ResultCode::StageLastIdError);

    // The story has no such stages, so nothing is skipped there either.
    RequestStageSkipTicket skip;
    skip.StageClassId = dungeonStage;
    skip.UseTicketCount = 1;
    EXPECT_EQ(guest->Ask(skip).Code, ResultCode::StageNotFound);
}

TEST_F(MatchEntry, ExtraTriesCostMoreEachTimeAndEnd) {
    const DayDungeonInfo& dungeon = *InfoManager::DayDungeonInfos().At(tuesdays);
    // Without a record of the day no extra try has been bought yet, so the two below must cost the
    // first and the second price of the table.
    account->DayDungeon = nullptr;
    int32_t before = Rubies();
    RequestDayDungeonBuyExtraCnt buy;
    buy.DungeonId = tuesdays;
    buy.BuyCnt = 2;
    guest->Get<ResponseDayDungeonBuyExtraCnt>(buy);
    EXPECT_EQ(Rubies(), before - dungeon.ExtraTryPrices[0] - dungeon.ExtraTryPrices[1]);
    // This number alone is within the limit, but two tries are bought already. With a limit of 5
    // it asks for 4, which would make 6, so the server has to add up both purchases. The refusal
    // takes no rubies, not even for the tries that would still fit.
    buy.BuyCnt = static_cast<uint8_t>(dungeon.MaxExtraTryCount - 1);
    EXPECT_EQ(guest->Ask(buy).Code, ResultCode::DayDungeonCanNotBuyExtraMore);
    EXPECT_EQ(Rubies(), before - dungeon.ExtraTryPrices[0] - dungeon.ExtraTryPrices[1]);
}

TEST_F(MatchEntry, OnlySquadsThatThePlayerCanHaveAreKept) {
    // The account does list this coach under 9999, so a lookup by id alone would let him through.
    // The save has to be refused all the same.
    auto piecesOnly = std::make_shared<CoachInstance>();
    piecesOnly->SetNewCoach(account->Coaches.Values().front()->ClassId(), false);
    piecesOnly->SetId(9999);
    account->Coaches.Set(9999, piecesOnly);
    struct Case {
        const char* What;
        std::function<void(DeckInstance&)> Change;
        ResultCode Expected;
    };
    // The first row saves the squad unchanged, which shows that a refusal further down comes from
    // the row's own change.
    const Case cases[] = {
        {"nothing wrong", [](DeckInstance&) {}, ResultCode::Success},
        {"a coach in pieces", [](auto& deck) { deck.CoachId = 9999; }, ResultCode::NotFoundCoach},
        {"an unknown school", [](auto& deck) { deck.School = 77; }, ResultCode::StateError},
        {"an unknown kind", [](auto& deck) { deck.DeckType = DeckType(99); }, ResultCode::NotFoundDeck},
        {"no places", [](auto& deck) { deck.UnitIds = Array<uint64_t>(0); }, ResultCode::NotFoundDeck},
        {"500 places", [](auto& deck) { deck.UnitIds = Array<uint64_t>(500); }, ResultCode::NotFoundDeck},
        {"a long name", [](auto& deck) { deck.Name = std::string(3000, 'a'); }, ResultCode::PlayerNameBad},
        {"a place for nobody", [](auto& deck) { deck.UnitIds[3] = 0; }, ResultCode::Success},
        {"the same in defence",
         [](auto& deck) {
             // The gap that an ordinary squad may have, as in the row before, is refused for
             // defence and for training.
             deck.DeckType = DeckType::PvpDef;
             deck.UnitIds[3] = 0;
         },
         ResultCode::PvpDeckNeedMoreUnits},
        {"the same in training",
         [](auto& deck) {
             deck.DeckType = DeckType::AutoTraining;
             deck.UnitIds[3] = 0;
         },
         ResultCode::PvpDeckNeedMoreUnits}};
    for (const Case& entry : cases) EXPECT_EQ(Save(entry.Change), entry.Expected) << entry.What;
}

// The game fills the gaps of an old squad by itself.
TEST_F(MatchEntry, AMissionCountsTheSquadsThatThePlayerChanges) {
    constexpr auto deed = static_cast<int32_t>(QuestInfo::QuestType::TryDeckChange);
    auto changes = [&] { return account->Totals.GetOrAdd(deed); };
    int32_t before = changes();
    uint64_t last = account->FindDeck(DeckType::Normal_1)->UnitIds.Items()[10];
    // If this place were empty from the start, the two saves below would change nothing and the
    // count would prove nothing.
    ASSERT_NE(last, 0u);
    Save([](DeckInstance& deck) { deck.UnitIds[10] = 0; });
    Save([&](DeckInstance& deck) { deck.UnitIds[10] = last; });
    EXPECT_EQ(changes(), before + 1);

    // Before somebody is given up, the game takes him out of each squad.
    auto takeOut = [&](DeckInstance& deck) { deck.UnitIds[9] = 0; };
    for (DeckType squad : {DeckType::Normal_2, DeckType::Normal_3}) {
        // The first save gives the squad the people of Normal_1, the second differs from it in
        // place 9 only. So the same unit leaves both squads, and these four saves together add one
        // to the counter.
        Save([&](DeckInstance& deck) { deck.DeckType = squad; });
        Save([&](DeckInstance& deck) {
            deck.DeckType = squad;
            takeOut(deck);
        });
    }
    EXPECT_EQ(changes(), before + 2);

    for (size_t place : {1, 2}) {  // the game makes one for each stage that wants its own
        Save([&](DeckInstance& deck) {
            deck.DeckType = DeckType::Temp;
            deck.UnitIds[place] = 0;
        });
    }
    EXPECT_EQ(changes(), before + 2);
}

TEST_F(MatchEntry, AStageWantsAFullCourtAndAllOfItsStamina) {
    RequestStageEnter enter;
    enter.StageClassId = 110103;
    enter.DeckType = DeckType::Normal_1;
    PropertyInstance& property = *account->Player->Property;
    property.SetProperty(PropertyType::StaminaPaid, 0);
    auto setStamina = [&](int32_t count) {
        property.SetProperty(PropertyType::StaminaFree, count);
        // The date moves along with the count, so no time has passed since the stamina was set.
        property.StaminaDate = now;
    };
    int32_t needed = InfoManager::StageInfos().At(enter.StageClassId)->Stamina;
    setStamina(needed - 1);
    EXPECT_EQ(guest->Ask(enter).Code, ResultCode::NotEnoughProperty) << "a win could not be paid";
    // Now the stamina is just enough and the squad has a gap, while before it was the other way
    // round. Each refusal has a single cause, and this one must leave the stamina whole.
    setStamina(needed);
    Save([](DeckInstance& deck) { deck.UnitIds[3] = 0; });
    EXPECT_EQ(guest->Ask(enter).Code, ResultCode::PvpDeckNeedMoreUnits);
    EXPECT_EQ(property.GetProperty(PropertyType::StaminaFree), needed);
}

}  // namespace
