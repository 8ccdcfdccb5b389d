// What the player's state asks of the server by itself. Everybody who waits is called, also after a refusal.
#include "PlayerFixture.h"
#include "client/rules/SquadRules.h"
#include "data/records/ClanInstances.h"
#include "data/records/DeckInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/StageInstances.h"
#include "data/tables/ConstantInfo.h"
#include "net/NetFixture.h"
#include "net/OnceRequestManager.h"
#include "net/packets/ActEventPackets.h"
#include "net/packets/ClanPackets.h"
#include "net/packets/DeckPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/QuestMissionPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/UnitPackets.h"

namespace vyr {
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// Plays the server for a player's state: a test makes a call, takes the request with NextRequest,
// answers it by its packet id and then looks at what the callbacks were told. Both bases have a
// host, so the name is written with its base: NetFixture's shows the popups of failed requests,
// PlayerWorld's keeps the settings.
class PlayerFetchesTest : public NetFixture, public PlayerWorld {
  protected:
    PlayerFetchesTest() { Connect(); }

    template <class Answer>
    void Reply(uint32_t id, Answer answer) {
        peer.Send({ResultCode::Success, id, std::make_shared<Answer>(std::move(answer))});
    }
    template <class Push>
    void Push(const Push& push) {
        // Id 0 belongs to no request, so the packet arrives as news that the server sends by
        // itself.
        Reply(0, push);
    }
    void Refuse(uint32_t id) { peer.Send({ResultCode::ClanNotFound, id, nullptr}); }
    // Notes its name and what it was told.
    template <class T>
    std::function<void(T)> Note(std::string name) {
        // Enums are noted by name and other values by whether they are true. The choice is made
        // while compiling, as EnumName would not fit a bool.
        return [this, name](T value) {
            if constexpr (std::is_enum_v<T>)
                Ends.push_back(name + " " + EnumName(value));
            else
                Ends.push_back(name + (value ? " ok" : " failed"));
        };
    }
    // Counts since Ends was last cleared, not since the last wait, so later waits need higher
    // numbers.
    void WaitForEnds(size_t count) {
        StepUntil([&] { return Ends.size() >= count; });
    }
    void PressOk() {
        StepUntil([&] { return !NetFixture::host.Popups.empty(); });
        // The action is copied before the list is cleared, which destroys the popup, and runs
        // after it, so a popup that the action opens is not cleared away.
        auto ok = NetFixture::host.Popups.back().Ok;
        NetFixture::host.Popups.clear();
        if (ok) ok();
    }
    static ResponsePlayerLoadInstanceList Clears(int32_t stageClassId) {
        return ResponsePlayerLoadInstanceList(std::vector{Make<StageClearInstance>(
            [=](auto& clear) { clear.Set(stageClassId, StageClearInstance::Star::Star_1); })});
    }

    OnceRequestManager once{net, NetFixture::host};
    std::vector<std::string> Ends;
};

}  // namespace

TEST_F(PlayerFetchesTest, ADayIsResetOnceForAllWhoAsk) {
    // The player's ResetDate is Now, so the answer comes at once and nothing is sent.
    player->RequestDailyReset(Note<DailyResetType>("same day"));
    EXPECT_THAT(Ends, ElementsAre("same day None"));
    Ends.clear();

    // Just over 12 hours before Now, yet on the day before, so a reset is due without 24 hours
    // having passed.
    player->ResetDate = DateTime(2024, 3, 4, 23, 59);
    auto unit = MakeUnit(1, 101);
    unit->SetMyRoomHealth(10);
    player->UpdateUnit(unit);
    player->DailyQuestList.Add(1, Make<QuestInstance>([](auto& quest) { quest.Progress = 3; }));
    player->WeeklyQuestList.Add(2, Make<QuestInstance>([](auto& quest) { quest.Progress = 3; }));
    PlayerWorld::host.Settings.Set(PlayerPrefKey::TodayPopupNoticeBanner, "True");
    player->RequestDailyReset(Note<DailyResetType>("lobby"));
    player->RequestDailyReset(Note<DailyResetType>("match"));

    uint32_t id = NextRequest().PacketId;
    ResponseUnitGetBuffCondition conditions;
    conditions.UnitConditions.Add(1, 4);
    // The conditions come as a packet of their own ahead of the answer, and have to be taken in
    // although it is the reply that ends the request.
    Push(conditions);
    ResponsePlayerResetDaily answer;
    answer.ResetDate = Now;
    answer.Rewards = std::make_shared<Rewards>();
    answer.Rewards->SetPlayer(0, Now);
    Reply(id, answer);
    WaitForEnds(2);
    EXPECT_THAT(Ends, ElementsAre("lobby Day", "match Day"));
    EXPECT_EQ(player->GetUnitBuffCondition(BuffConditionType::Normal, 1, 1), 4);
    EXPECT_EQ(player->DailyQuestList.At(1)->Progress, 0);
    // IsWeekly was not set in the answer, so the progress of weekly quests stays at 3 while the
    // daily one starts again.
    EXPECT_EQ(player->WeeklyQuestList.At(2)->Progress, 3);
    EXPECT_EQ(unit->MyRoomHealth(), 10);
    EXPECT_FALSE(PlayerWorld::host.Settings.Contains(PlayerPrefKey::TodayPopupNoticeBanner));
    EXPECT_FALSE(peer.HasReceived());
}

TEST_F(PlayerFetchesTest, AFailedResetIsTriedAgain) {
    player->ResetDate = DateTime(2024, 3, 4);
    player->RequestDailyReset(Note<DailyResetType>("first"));
    // A refusal shows a popup, and the caller hears None once it is confirmed. The day still
    // counts as not reset, so the next call sends a new request.
    Refuse(NextRequest().PacketId);
    PressOk();
    EXPECT_THAT(Ends, ElementsAre("first None"));

    player->RequestDailyReset(Note<DailyResetType>("second"));
    ResponsePlayerResetDaily answer;
    answer.IsWeekly = true;
    answer.ResetDate = Now;
    Reply(NextRequest().PacketId, answer);
    WaitForEnds(2);
    EXPECT_EQ(Ends.back(), "second Week");
}

TEST_F(PlayerFetchesTest, ADayBeginsWithoutNewsOfTheClanToo) {
    ConstantInfo::Clan.ClanNeedPlayerLevel = 1;
    player->SetPlayerClan(std::make_shared<ClanInstance>());
    player->ResetDate = DateTime(2024, 3, 4);
    player->RequestDailyReset(Note<DailyResetType>("lobby"));
    ResponsePlayerResetDaily answer;
    answer.ResetDate = Now;
    answer.ClanMember = std::make_shared<ClanMemberInstance>();
    Reply(NextRequest().PacketId, answer);
    // The day's answer sets off a second request, and its refusal must not keep the caller from
    // hearing that the day began.
    Refuse(NextRequest().PacketId);  // the clan's buffs
    WaitForEnds(1);
    EXPECT_THAT(Ends, ElementsAre("lobby Day"));
}

TEST_F(PlayerFetchesTest, EachEventGetsItsOwnClears) {
    // A clear that is added before the list was fetched doesn't count as a list, so the getter
    // still gives null and the fetch is not skipped.
    player->AddActEventStageClearList(
        1, Make<StageClearInstance>([](auto& clear) {
            clear.Set(110109,
                      StageClearInstance::Star::Star_All);  // won before the list came, which has it, too
        }));
    EXPECT_EQ(player->GetActEventStageClearList(1), nullptr);
    for (uint32_t event : {1, 2, 3})
        player->RefreshActEventClearList(event, Note<bool>(std::to_string(event)));
    for (uint32_t event : {1, 2, 3}) {
        uint32_t id = NextRequest().PacketId;
        // The clears don't name their event, so they belong to whichever request is open. What
        // came for event 2 must be dropped with its refusal, or 110102 would turn up in the list
        // of event 3.
        Push(Clears(110100 + static_cast<int32_t>(event)));
        if (event == 2) {
            Refuse(id);
            continue;
        }
        ResponseActEventGetMyInfo answer;
        answer.ActEvent = std::make_shared<ActEventInstance>();
        answer.ActEvent->ActEventScheduleId = event;
        Reply(id, answer);
    }
    // Event 2 is told of its failure after the popup is confirmed, so event 3 ends before it.
    WaitForEnds(2);
    PressOk();
    EXPECT_THAT(Ends, ElementsAre("1 ok", "3 ok", "2 failed"));
    EXPECT_THAT(player->GetActEventStageClearList(1)->Keys(), ElementsAre(110101));
    EXPECT_EQ(player->GetActEventStageClearList(2), nullptr);
    EXPECT_THAT(player->GetActEventStageClearList(3)->Keys(), ElementsAre(110103));

    player->RefreshActEventClearList(1, Note<bool>("again"));
    EXPECT_EQ(Ends.back(), "again ok");
    EXPECT_FALSE(peer.HasReceived());
}

TEST_F(PlayerFetchesTest, MissionsOfAnEventComeAheadOfTheAnswer) {
    // Now lies between EndDate and LimitDate, where the server is still asked. The answers below
    // are empty, so the player stays outside the event and each one uses up a try.
    player->UpdateQuestMissionEventSchedule(Make<QuestMissionEventScheduleInstance>([&](auto& schedule) {
        schedule.ScheduleId = 9;
        schedule.StartDate = Now.AddDays(-2);
        schedule.EndDate = Now.AddDays(-1);
        schedule.LimitDate = Now.AddDays(1);
    }));
    // After its end an event that the player has not joined is asked for three times.
    for (int32_t i = 1; i <= 4; i++) {
        player->RefreshCheckQuestMissionEvent(Note<bool>("mission"));
        if (i == 4) break;
        uint32_t id = NextRequest().PacketId;
        Push(ResponseHeartbeat());  // something else in between
        Push(ResponsePlayerLoadInstanceList(
            std::vector{Make<QuestInstance>([=](auto& quest) { quest.ClassId = i; })}));
        Reply(id, ResponseQuestMissionGetMyEvent());
        WaitForEnds(static_cast<size_t>(i));
        // Each round replaces the list, so just the quest of this round is in it; adding up would
        // give 1, 2, 3.
        EXPECT_THAT(player->QuestMissionEventClearList.Keys(), ElementsAre(i));
    }
    EXPECT_EQ(Ends.size(), 4u);
    EXPECT_FALSE(peer.HasReceived());
}

TEST_F(PlayerFetchesTest, BuffsAreFetchedNowAndThen) {
    ConstantInfo::Clan.ClanNeedPlayerLevel = 1;
    using BuffType = ClanBuffInfo::ClanBuffType;
    auto refresh = [&](BuffType type) {
        player->RefreshClanBuffGetMine(
            type, [&, type] { Ends.push_back(EnumName(type)); },
            [&](ResultCode code) { Ends.push_back("refused"); }, false);
    };
    refresh(BuffType::ClanBuff);  // without a clan there is nothing to ask
    EXPECT_THAT(Ends, ElementsAre("ClanBuff"));
    Ends.clear();

    player->SetPlayerClan(std::make_shared<ClanInstance>());
    player->SetPlayerClanMemberMine(std::make_shared<ClanMemberInstance>());
    refresh(BuffType::ClanBuff);
    refresh(BuffType::ClanMemberBuff);  // waits for its turn
    for (BuffType type : {BuffType::ClanBuff, BuffType::ClanMemberBuff}) {
        RequestPacket request = NextRequest();
        EXPECT_EQ(std::static_pointer_cast<RequestClanBuffGetMine>(request.Data)->ClanBuffType, type);
        Reply(request.PacketId, ResponseClanBuffGetMine());
    }
    WaitForEnds(2);
    EXPECT_THAT(Ends, ElementsAre("ClanBuff", "ClanMemberBuff"));

    // Both times count from the fetch at Now: at 5 seconds the callback runs without a request, at
    // 10 the server is asked again.
    InfoManager::SetNow(Now.AddSeconds(5));
    refresh(BuffType::ClanBuff);
    EXPECT_EQ(Ends.size(), 3u);
    InfoManager::SetNow(Now.AddSeconds(10));
    refresh(BuffType::ClanBuff);
    Refuse(NextRequest().PacketId);
    WaitForEnds(4);
    EXPECT_EQ(Ends.back(), "refused");
}

TEST_F(PlayerFetchesTest, SquadsChangeWhenTheServerAgrees) {
    ConstantInfo::Battle.TournamentConditionHpPer = {60, 70, 80, 90, 100};
    std::vector<int32_t> classes = InfoManager::UnitInfos().Keys();
    // Ids run from 1 to 14, because 0 marks an empty place in a squad. The table must have 14
    // classes, or at() throws.
    for (size_t i = 0; i < 14; i++) player->UpdateUnit(MakeUnit(i + 1, classes.at(i)));
    SquadPurpose purpose{.BattleType = BattleType::Story, .DeckType = DeckType::Normal_1};
    player->DefaultDeckCheck(purpose, Note<bool>("made"));
    player->DefaultDeckCheck({.BattleType = BattleType::Pvp, .DeckType = DeckType::PvpDef}, {});
    for (DeckType type : {DeckType::Normal_1, DeckType::PvpDef}) {  // one after the other
        EXPECT_FALSE(player->IsExistDeck(type));
        // The answer is empty, so the squad that now exists is the one the client proposed; until
        // the server agrees it isn't kept.
        Reply(NextRequest().PacketId, ResponseDeckEdit());
        StepUntil([&] { return player->IsExistDeck(type); });
    }
    // Without this squad the unit leaves just one, so a single request has to be answered below.
    player->ClearDeck(DeckType::PvpDef);
    player->DefaultDeckCheck(purpose, Note<bool>("complete"));  // nothing to ask
    EXPECT_THAT(Ends, ElementsAre("made ok", "complete ok"));

    uint64_t leaving = player->DeckList.At(DeckType::Normal_1)->UnitIds[0];
    auto holds = [&] { return player->DeckList.At(DeckType::Normal_1)->UnitIds.Contains(leaving); };
    SquadRules::RemoveUnitFromDeck({leaving}, Note<bool>("left"));
    Refuse(NextRequest().PacketId);
    PressOk();
    EXPECT_EQ(Ends.back(), "left failed");
    EXPECT_TRUE(holds());
    SquadRules::RemoveUnitFromDeck({leaving}, Note<bool>("left"));
    Reply(NextRequest().PacketId, ResponseDeckEdit());
    WaitForEnds(4);
    EXPECT_EQ(Ends.back(), "left ok");
    EXPECT_FALSE(holds());

    DeckInstance& saved = *player->DeckList.At(DeckType::Normal_1);
    saved.Name = "Friday";
    // An empty place makes the squad incomplete, so the server is asked again, and the name has to
    // survive that.
    saved.UnitIds[0] = 0;
    player->DefaultDeckCheck(purpose, Note<bool>("completed"));
    Reply(NextRequest().PacketId, ResponseDeckEdit());
    WaitForEnds(5);
    EXPECT_TRUE(holds());  // the best one for that place
    EXPECT_EQ(player->DeckList.At(DeckType::Normal_1)->Name, "Friday");

    // Newcomers have just a few: the squad in training lets him go as long as its court is full.
    auto training = SquadRules::MakeCopyDeck(*player->DeckList.At(DeckType::Normal_1));
    training->DeckType = DeckType::AutoTraining;
    leaving = training->UnitIds[1];
    player->ClearDeck(DeckType::Normal_1);
    player->AddDeckList(training);
    // The ids are gathered first, as removing from the list while going through it could upset the
    // loop. Afterwards the player has just the units of the squad, so nobody can take the empty
    // place.
    std::vector<uint64_t> others;
    for (const auto& [id, unit] : player->UnitList) {
        if (!training->UnitIds.Contains(id)) others.push_back(id);
    }
    for (uint64_t id : others) player->UnitList.Remove(id);
    SquadRules::RemoveUnitFromDeck({leaving}, Note<bool>("left training"));
    Reply(NextRequest().PacketId, ResponseDeckEdit());
    WaitForEnds(6);
    EXPECT_EQ(Ends.back(), "left training ok");
    EXPECT_FALSE(player->DeckList.At(DeckType::AutoTraining)->UnitIds.Contains(leaving));
}

}  // namespace vyr
