/*
 * Checks the marks on the lobby's buttons and the counts they come from. The tests change the
 * player's records in memory, as the server's answers would, and then either let frames pass and
 * read the Badge on a button or ask AlarmRules::Count, which needs no frames. A changed record has
 * to be announced through PlayerNews, unless it went in by a method that does so itself, before
 * its mark follows. NewAlarmManager keeps what the player has already looked at, and the rules
 * leave that out. Each test goes to the lobby before it touches the player, who does not exist
 * earlier.
 */
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/FriendInstances.h"
#include "data/records/MailInstance.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/records/QuestInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/tables/AttendanceInfo.h"
#include "data/tables/GuideQuestInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/pieces/Badge.h"

namespace vyr {
namespace {

class AlarmsTest : public GameTest {
  protected:
    static NewAlarmManager& Alarms() { return NewAlarmManager::GetInstance(); }
    // What the mark says: "" where there is none, "." for a dot.
    static std::string MarkOn(std::string_view path) {
        // A path that leads nowhere also gives "", so an expected "" means something only for a
        // path that bears a mark elsewhere in the same test.
        Object* target = Scenes::FindObject(path);
        Badge* badge = target ? target->GetComponentInChildren<Badge>() : nullptr;
        if (!badge) return "";
        return badge->textLabel->GetText().empty() ? "." : badge->textLabel->GetText();
    }
    // Puts every quest of the list into the given state, not only a finished one, and announces it
    // once at the end. Writing State alone tells nobody.
    static void FinishAll(QuestLists::Quests& quests, QuestState state) {
        for (const auto& [classId, quest] : quests) quest->State = state;
        PlayerNews::Note(PlayerPart::Quests);
    }
};

TEST_F(AlarmsTest, MarksFollowThePlayersStateByThemselves) {
    GoToLobby();
    const std::string mail = "LobbyManager/rootPanel/menuObj/mailButton",
                      guide = "LobbyHomeManager/rootObj/questGrid/guideQuestButton";
    size_t before = MyPlayer()->MailList.Count();
    auto letter = std::make_shared<MailInstance>();
    letter->Id = 1'000'000;
    // The letter lives for one second: long enough to be counted after two frames, short enough
    // for the wait below. It runs out without any announcement, so the mark has to watch the time
    // by itself.
    letter->ExpireDate = InfoManager::Now().AddSeconds(1);
    MyPlayer()->AddMail(letter);
    Frames(2);
    EXPECT_EQ(MarkOn(mail), std::to_string(before + 1));
    Until([&] { return MarkOn(mail) == std::to_string(before); });  // nobody can take it any more
    for (const auto& [id, one] : MyPlayer()->MailList) one->State = MailState::Read;
    // AddMail above announced itself, but these states were written straight into the records, so
    // the news has to be given here.
    PlayerNews::Note(PlayerPart::Mail);
    Frames(2);
    EXPECT_EQ(MarkOn(mail), "");

    FinishAll(MyPlayer()->GuideQuestList, QuestState::Playing);
    Frames(2);
    EXPECT_EQ(MarkOn(guide), "");
    // One finished quest among those still played is enough, and the mark is a dot, not a number.
    MyPlayer()->GuideQuestList.begin()->second->State = QuestState::Finish;
    PlayerNews::Note(PlayerPart::Quests);
    Frames(2);
    EXPECT_EQ(MarkOn(guide), ".");
    EXPECT_EQ(AlarmRules::Count(AlarmType::LobbyHome), 1);  // and so on the menus of other screens

    const std::string profile = "LobbyManager/rootPanel/topLeftContainer/playerProfile/levelRewardButton";
    // So high that no level reward is left to take. The button stands for title quests too, and
    // they alone shall light it here.
    MyPlayer()->RewardLevel = 255;
    FinishAll(MyPlayer()->TitleQuestList, QuestState::Playing);
    // FinishAll announces quests only; the changed RewardLevel needs the wider news.
    PlayerNews::NoteAll();
    Frames(2);
    EXPECT_EQ(MarkOn(profile), "");
    std::shared_ptr<QuestInstance> title = MyPlayer()->TitleQuestList.begin()->second;
    title->State = QuestState::Finish;
    // The quest is in the list already. Adding it again is what brings the news, so no Note
    // follows.
    MyPlayer()->AddQuestList(title);
    Frames(2);
    EXPECT_EQ(MarkOn(profile), ".");
}

// It appears with the show of its content, and stays whatever happens then.
TEST_F(AlarmsTest, AMarkCanWaitUntilItsContentWasShown) {
    GoToLobby();
    Object* button = Scenes::FindObject("LobbyManager/rootPanel/menuObj/systemButton");
    // The last argument makes the mark wait: a refresh counts the finished quest but lights
    // nothing before ShowAlarmType. Both are called directly, so no frames are needed in between.
    Alarms().Watch(AlarmType::GuideQuest, *button->Components()[0], true);
    MyPlayer()->GuideQuestList.begin()->second->State = QuestState::Finish;
    Alarms().RefreshAlarmType(AlarmType::GuideQuest);
    EXPECT_EQ(MarkOn(button->Path()), "");
    Alarms().ShowAlarmType(AlarmType::GuideQuest);
    EXPECT_EQ(MarkOn(button->Path()), ".");
    Alarms().RefreshAlarmType(AlarmType::GuideQuest);
    EXPECT_EQ(MarkOn(button->Path()), ".");
}

TEST_F(AlarmsTest, AStepIsOpenWhenItIsReachedAndNotTaken) {
    struct Step {
        int32_t Need;
    };
    const std::vector<Step> steps = {{10}, {20}, {30}};
    // The second argument is how many steps are taken, and so the index of the next one. With 2
    // taken the next needs 30: 29 is too little, 30 is enough. With 3 taken the list is at its
    // end, and no value opens anything.
    EXPECT_TRUE(AlarmRules::IsStepOpen(steps, 0, 10, &Step::Need));
    EXPECT_FALSE(AlarmRules::IsStepOpen(steps, 2, 29, &Step::Need));
    EXPECT_TRUE(AlarmRules::IsStepOpen(steps, 2, 30, &Step::Need));
    EXPECT_FALSE(AlarmRules::IsStepOpen(steps, 3, 99, &Step::Need));

    GoToLobby();
    PlayerDailyInstance& day = *MyPlayer()->DailyProperty;
    int32_t seconds = InfoManager::AttendanceInfo().TimeRewards[0].NeedMinutes * 60;
    day.PlayingReward = 0;
    day.PlayingSecondsBefore = 0;
    // Playing time runs from LoginDate, as nothing is carried over from before. If the first
    // reward needed 10 minutes, a login 599 seconds ago would give 0 and one 600 seconds ago 1.
    day.LoginDate = InfoManager::Now().AddSeconds(1 - seconds);
    EXPECT_EQ(AlarmRules::Count(AlarmType::AttendanceTab), 0);
    day.LoginDate = InfoManager::Now().AddSeconds(-seconds);
    EXPECT_EQ(AlarmRules::Count(AlarmType::AttendanceTab), 1);
}

// The guide's missions open one after the other.
TEST_F(AlarmsTest, ADayOfTheGuideEndsAtItsFirstMissingMission) {
    GoToLobby();
    auto& quests = MyPlayer()->GuideQuestList;
    const auto& missions = InfoManager::GuideQuestInfo().DayDatas[0].QuestDatas;
    FinishAll(quests, QuestState::EndReward);
    // Missions whose reward was taken do not count, so only the last one does. Once the first is
    // removed, the count stops there and never reaches the last, finished as it is.
    quests.At(missions.back().QuestClassId)->State = QuestState::Finish;
    EXPECT_EQ(AlarmRules::Count(AlarmType::GuideQuestDay1), 1);
    quests.Remove(missions.front().QuestClassId);
    EXPECT_EQ(AlarmRules::Count(AlarmType::GuideQuestDay1), 0);
}

TEST_F(AlarmsTest, WhatWasLookedAtGoesOut) {
    GoToLobby();
    MyPlayer()->SetFriendRequestList({std::make_shared<FriendRequestInstance>()});
    EXPECT_EQ(AlarmRules::Count(AlarmType::Friend), 1);
    // The request stays in the list; only the look at it is noted, and that is enough to put the
    // mark out.
    Alarms().SetFriendCheckTrue();
    EXPECT_EQ(AlarmRules::Count(AlarmType::Friend), 0);

    // Draws are told by their place in the list of those that run, the most important first.
    for (const auto& [id, schedule] : MyPlayer()->GachaScheduleList) schedule->OneDayFree = false;
    // With the free draws taken away above, only a draw not yet looked at can light a tab.
    Alarms().RefreshGachaScheduleList();
    auto schedules = Alarms().GachaScheduleList();
    ASSERT_GT(schedules.size(), 1u);
    EXPECT_GE(schedules[0]->Priority, schedules[1]->Priority);
    EXPECT_TRUE(AlarmRules::RefreshAlarmGachaTab(0));
    // One past the last tab must give a plain no.
    EXPECT_FALSE(AlarmRules::RefreshAlarmGachaTab(static_cast<int>(schedules.size())));
    for (const auto& schedule : schedules) Alarms().AddNewGachaCheck(schedule->Id);
    EXPECT_FALSE(AlarmRules::RefreshAlarmGachaTab(0));
    EXPECT_EQ(AlarmRules::Count(AlarmType::LobbyGacha), 0);
    auto coming = std::make_shared<GachaScheduleInstance>(*schedules[0]);  // as at midnight
    coming->Id = 1'000'000;
    // The new draw goes into the player's list without a refresh of the alarm manager, so the rule
    // has to find it by itself.
    MyPlayer()->GachaScheduleList.Set(coming->Id, coming);
    EXPECT_EQ(AlarmRules::Count(AlarmType::LobbyGacha), 1);

    auto offer = std::make_shared<PackagePopupInstance>();
    offer->PackageClassId = 1'000'000;
    offer->ExpireDate = InfoManager::Now().AddHours(1);
    MyPlayer()->UpdatePackagePopup(offer);
    // Step packages count for the same mark; without them it depends on the offer alone.
    MyPlayer()->StepPackageList.Clear();
    EXPECT_EQ(AlarmRules::Count(AlarmType::StorePackage), 0);
    // An offer that merely exists is not counted, only one that is noted as new.
    InterfaceMarks::AddNewPackagePopupOpenStore(offer->PackageClassId);
    EXPECT_EQ(AlarmRules::Count(AlarmType::StorePackage), 1);
    // An end at this very moment already counts as past.
    offer->ExpireDate = InfoManager::Now();  // nobody has looked
    EXPECT_EQ(AlarmRules::Count(AlarmType::StorePackage), 0);

    Alarms().SetBettingCheck(true);
    EXPECT_TRUE(Alarms().IsBettingChecked());
    InfoManager::SetNow(InfoManager::Now().AddDays(1));
    EXPECT_FALSE(Alarms().IsBettingChecked());  // there is another game

    StartProgram();  // it is remembered on the device
    GoToLobby();
    EXPECT_FALSE(Alarms().IsNewGacha(*schedules[0]));
}

// Whoever may not let others in is not troubled by them.
TEST_F(AlarmsTest, RequestsToJoinTheClanShowToThoseWhoMayAnswer) {
    GoToLobby();
    // The pointer is written through below, so a player without a clan must stop the test here.
    ASSERT_TRUE(MyPlayer()->PlayerClanMemberMine);
    MyPlayer()->ClearClanJoinRequestList();
    auto request = std::make_shared<ClanRequestInstance>();
    request->Seq = 5;
    MyPlayer()->AddClanJoinRequestList(request);
    MyPlayer()->PlayerClanMemberMine->MemberType = ClanMember::Master;
    EXPECT_EQ(AlarmRules::Count(AlarmType::ClanManagement), 1);
    // The request is still there; only the rank of the one who looks has changed.
    MyPlayer()->PlayerClanMemberMine->MemberType = ClanMember::Normal;
    EXPECT_EQ(AlarmRules::Count(AlarmType::ClanManagement), 0);
}

// No rule stumbles over a player who has come far, nor over a new one.
TEST_F(AlarmsTest, EveryKindHasAnAnswer) {
    auto askAll = [] {
        for (AlarmType type : EnumMembers<AlarmType>()) {
            SCOPED_TRACE(EnumName(type));
            EXPECT_GE(AlarmRules::Count(type), 0);
        }
    };
    askAll();  // nobody has signed in
    GoToLobby();
    askAll();
    // Four kinds have no rule of their own, though the loop above asks Count for them too and
    // expects an answer. Whoever adds a kind has to give it a rule or change this number.
    EXPECT_EQ(AlarmRules::All().size(), EnumMembers<AlarmType>().size() - 4);
}

}  // namespace
}  // namespace vyr
