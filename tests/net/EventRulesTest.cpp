// Stages with drops, and events that keep their own clears and gold: the local server's rules.
#include "ServerFixture.h"
#include "data/tables/StageDropInfo.h"
#include "data/tables/StageInfo.h"
#include "net/packets/ActEventPackets.h"
#include "net/packets/EventStagePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/StagePackets.h"
#include "net/packets/StorePackets.h"
#include "server/Schedules.h"
#include "server/account/TestAccount.h"
#include "server/match/StageGround.h"

using namespace vyr;

namespace {

// These tests play stages as a logged in guest and compare the replies with the account on the
// server, which both sides share through the fixture. Most go through Play, which enters a stage
// and clears it under a schedule found by OpenEvent. The first two skip the network and ask
// StageGround directly for drops and gold. Clears and gold of an event are looked for in the
// event's own records, apart from the ordinary ones.
class EventRules : public ServerFixture {
  protected:
    EventRules() {
        AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now);
        guest = LogIn({created.Id, created.IdKey});
        account = server->Accounts().Get(created.Id, now);
    }
    // The id is 0 when no such event is open, and Play also takes 0 to mean that a stage belongs
    // to no event of that kind.
    template <class S>
    uint32_t OpenEvent() {
        auto open = server->Schedules().GetOpen<S>(now);
        return open.empty() ? 0 : open[0]->Id;
    }
    std::shared_ptr<ResponseStageClear> Play(int32_t stage, uint32_t actEvent, uint32_t eventStage,
                                             DateTime end = {}) {
        RequestStageEnter enter;
        enter.StageClassId = stage;
        enter.DeckType = DeckType::Normal_1;
        enter.ActEventScheduleId = actEvent;
        enter.EventStageScheduleId = eventStage;
        guest->Get<ResponseStageEnter>(enter);
        // The clock moves between entering and clearing, so a match can end later than it began.
        // It is never set back: without a later end, now stays as it is.
        now = std::max(now, end);
        RequestStageClear clear;
        clear.StageClassId = stage;
        clear.DeckType = DeckType::Normal_1;
        clear.Star = StageClearInstance::Star::Star_All;
        clear.ActEventScheduleId = actEvent;
        clear.EventStageScheduleId = eventStage;
        return guest->Get<ResponseStageClear>(clear);
    }

    std::unique_ptr<ServerGuest> guest;
    std::shared_ptr<PlayerAccount> account;
};

TEST_F(EventRules, WhatDropsComesAsOftenAsTheTableTells) {
    const StageInfo& stage = *InfoManager::StageInfos().At(110102);
    StageGround ground(*server, *account, StageGround::Mode::Stage, now);
    RewardGoodFixed piece{GoodType::UnitPiece, 306, 0, 1};
    Grant grant(*account, now);
    int32_t before = grant.Held(piece);
    constexpr int32_t times = 4000;
    for (int32_t i = 0; i < times; i++) ground.GiveDrops(grant, stage);
    // 4000 tries at 8 percent should bring 320 pieces. One deviation is the root of 4000 * 0.08 *
    // 0.92, about 17.2, so five make 86, and anything from 230 to 410 passes.
    EXPECT_NEAR(grant.Held(piece) - before, times * 8 / 100, 90);  // 8 percent, five deviations
}

TEST_F(EventRules, WhatAnEventRaisesIsRaised) {
    const StageInfo& stage = *InfoManager::StageInfos().At(500101);
    auto goldOn = [&](DateTime day) {
        return StageGround(*server, *account, StageGround::Mode::DayDungeon, day).GetGold(stage);
    };
    // The doubled gold belongs to this weekday, so the test stops here if the fixture's clock
    // starts on another one.
    ASSERT_EQ(now.DayOfWeek(), DayOfWeek::Tuesday);
    EXPECT_EQ(goldOn(now), 2 * stage.GoldReward);
    EXPECT_EQ(goldOn(now.AddDays(1)), stage.GoldReward);
}

TEST_F(EventRules, ATicketBringsWhatTheSquadWouldHaveWon) {
    uint32_t event = OpenEvent<ActEventScheduleInstance>();
    // This is a reference into the account, so a change of slot 11 changes the very deck that Play
    // sends into the match.
    Array<uint64_t>& squad = account->Decks.At(static_cast<uint8_t>(DeckType::Normal_1))->UnitIds;
    for (const auto& [id, unit] : account->Units) {  // one of the event's players sits on the bench
        squad[11] = id;
        // The last two digits of the class id mark the event's players: 1123 % 100 is 23, for
        // example. A unit must also leave the deck a legal one, or the search goes on.
        bool isOfEvent = unit->ClassId() % 100 == 23;
        if (isOfEvent && DeckInstance::IsPossibleDeck(squad, account->Units) == ResultCode::Success) break;
    }
    auto gain = [&](auto play) {
        int32_t before = account->ActEventOf(event).Purse->ActEventGold;
        play();
        return account->ActEventOf(event).Purse->ActEventGold - before;
    };
    // The first clear is played outside of gain, so a reward paid only once cannot raise the
    // amount that the ticket is measured against.
    Play(600101, event, 0);
    int32_t played = gain([&] { Play(600101, event, 0); });
    EXPECT_GT(played, 20) << "the players of the event count";
    RequestStageSkipTicket skip;
    skip.StageClassId = 600101;
    skip.ActEventScheduleId = event;
    skip.UseTicketCount = 1;
    // The ticket may differ by one gold from the played match, which leaves room for rounding.
    EXPECT_NEAR(gain([&] { guest->Get<ResponseStageSkipTicket>(skip); }), played, 1);
}

TEST_F(EventRules, AnActEventKeepsItsClearsAndPaysItsGold) {
    uint32_t event = OpenEvent<ActEventScheduleInstance>();
    ASSERT_NE(event, 0u);
    // The purse holds gold before the first match, so the payment is checked as a difference and
    // not as a total.
    int32_t before = account->ActEventOf(event).Purse->ActEventGold;
    EXPECT_GT(before, 0);
    EXPECT_EQ(Play(600101, event, 0)->StageClear->StageClassId, 600101);
    EXPECT_GE(account->ActEventOf(event).Purse->ActEventGold, before + 20);
    EXPECT_FALSE(account->StageClears.Contains(600101));
    EXPECT_TRUE(account->ActEventOf(event).Clears.Contains(600101));

    std::vector<uint8_t> file(1 << 20);  // all of it is kept
    int32_t end = 0, read = 0;
    account->Serialize(file, end);
    PlayerAccount again;
    // Serialize moves end from 0 to the length it wrote, and only that part of the buffer is read
    // back. The zeros behind it would not belong to the account.
    again.Deserialize(ConstBytes(file).first(end), read);
    EXPECT_TRUE(again.ActEventOf(event).Clears.Contains(600101));

    RequestStageEnter enter;  // the third one follows the second
    // Only 600101 has been cleared, so 600103 is still locked.
    enter.StageClassId = 600103;
    enter.DeckType = DeckType::Normal_1;
    enter.ActEventScheduleId = event;
    EXPECT_EQ(guest->Ask(enter).Code, ResultCode::StageNotClearExStage);
    // The stage is still locked here, yet the answer names the schedule: that is checked before
    // the clears.
    enter.ActEventScheduleId = 77;
    EXPECT_EQ(guest->Ask(enter).Code, ResultCode::ActEventNotOpenSchedule);

    RequestActEventGetMyInfo order;
    order.ScheduleId = event;
    EXPECT_EQ(guest->Get<ResponseActEventGetMyInfo>(order)->ActEvent->ActEventGold,
              account->ActEventOf(event).Purse->ActEventGold);
}

TEST_F(EventRules, TheEventStoreTakesTheGoldOfTheEvent) {
    uint32_t event = OpenEvent<ActEventScheduleInstance>();
    int32_t before = account->ActEventOf(event).Purse->ActEventGold;
    RequestStoreBuy order;
    order.GoodClassId = 173;
    order.BuyCount = 1;
    order.BuyPrice = 40;
    guest->Get<ResponseStoreBuy>(order);
    // The price comes out of the event's purse, so 40 less there shows which gold was taken.
    EXPECT_EQ(account->ActEventOf(event).Purse->ActEventGold, before - 40);
}

TEST_F(EventRules, EventStagesKeepTheirClears) {
    uint32_t event = OpenEvent<EventStageScheduleInstance>();
    ASSERT_NE(event, 0u);
    Play(700101, 0, event);
    Play(700102, 0, event);
    RequestEventStageGetMyInfo order;
    order.EventStageScheduleId = event;
    auto clears = guest->Get<ResponsePlayerLoadInstanceList>(order);
    EXPECT_EQ(clears->InstanceList.size(), 2u);
    EXPECT_FALSE(account->StageClears.Contains(700101));
    // The two clears count for both kinds of quest, though the ordinary list of clears does not
    // know them.
    for (auto deed : {QuestInfo::QuestType::StageClear, QuestInfo::QuestType::ActEventClear})
        EXPECT_GE(account->Totals.At(static_cast<int32_t>(deed)), 2) << EnumName(deed);
}

TEST_F(EventRules, AMatchCountsThatOutlastsItsEvent) {
    auto event = server->Schedules().GetOpen<EventStageScheduleInstance>(now).at(0);
    // Entered one minute before the end and cleared five minutes later, the match ends four
    // minutes after its event. The clear must still count.
    now = event->EndDate.AddMinutes(-1);
    EXPECT_TRUE(Play(700101, 0, event->Id, now.AddMinutes(5))->StageClear);
    EXPECT_GT(now, event->EndDate);
    EXPECT_TRUE(account->EventStagesOf(event->Id).Clears.Contains(700101));
}

}  // namespace
