// The screens of missions, against the local server.
#include "Game.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/rules/SceneShortcuts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/GuideQuestInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/QuestMissionEventInfo.h"
#include "data/tables/QuestMoveSceneInfo.h"
#include "data/tables/VyrPassInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "lobby/quest/QuestRewards.h"
#include "lobby/quest/QuestRow.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "net/NetworkManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Takes mission rewards on the daily, guide, event and pass screens and checks that game and
// server agree afterwards. A test sets up its missions on the server's account and hands the game
// a copy, opens the screen, taps, and closes the reward popup before it looks at the states. A
// mission goes from Playing to Finish, when its reward can be taken, and to EndReward once it has
// been. PassScreen adds the same kind of setup for the season pass, with its points and its two
// tracks of rewards.
class QuestScreens : public GameTest {
  protected:
    QuestScreens() { GoToLobby(); }
    // Looked up at each call; a test that holds on to the pointer keeps the same account for
    // several changes.
    std::shared_ptr<PlayerAccount> Account() {
        return server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now());
    }
    static QuestState StateOf(const QuestLists::Quests& quests, int32_t classId) {
        return quests.At(classId)->State;
    }
    void Open(SceneType screen) {
        LobbyManager::GetInstance()->AddLobbyScene(screen);
        // The screen can be the current one while a loading sign or the cover of the scene change
        // still lies over it. Taps would come too early then, so Open waits for both to go.
        auto isCovered = [] {
            return IsShown("FrontUiManager/loading") || IsShown("FrontUiManager/sceneChange/cover");
        };
        Until([=] { return IsCurrent(screen) && !isCovered(); });
    }
    // Every reward ends in this popup, and it has to be gone before the screen below is tapped or
    // checked. The frames before the tap let it finish appearing.
    void CloseReward() {
        Until([] { return IsShown("PopupReward/okButton"); });
        Frames(300);
        Tap("PopupReward/okButton");
        Until([] { return !IsShown("PopupReward"); });
    }
    void FinishAll(QuestInfo::QuestCategory category) {
        for (const auto& [classId, quest] : Account()->Quests) {
            if (InfoManager::QuestInfos().At(classId)->Category != category) continue;
            quest->State = QuestState::Finish;
            // The game gets a copy of its own. With a shared instance, a change on the server
            // would show in the game at once, and the comparisons would prove nothing.
            GameManager::MyPlayer()->SetQuest(std::make_shared<QuestInstance>(*quest));
        }
        Frames(2);
    }
};

// The server knows nobody on the new line before the login, and then the game would start anew.
TEST_F(QuestScreens, WhatTheGameCountsWhileALostLineComesBackReachesTheServer) {
    constexpr int32_t openHelp = 375;
    // A reference to the entry in the server's list, so the wait below sees what the server itself
    // does to the mission.
    auto& quest = Account()->Quests.GetOrAdd(openHelp);
    quest = std::make_shared<QuestInstance>();
    quest->ClassId = openHelp;
    quest->Reset();
    NetworkManager& net = *NetworkManager::GetInstance();
    // No request may be under way when the line is cut, so that the count made below is the one
    // thing to be carried over.
    Until([&] { return !net.IsWaiting(); });
    net.Disconnect(DisconnectType::Normal);
    Until([&] { return net.State() == SocketState::Connected; });
    // The moment this test is about: the line is back, but the login is not through. Without it
    // the rest would pass for the wrong reason.
    ASSERT_FALSE(SignManager::IsLoginComplete());
    SceneShortcuts::CountForQuests(QuestInfo::QuestType::ClientOpenHelp);
    Until([&] { return quest->State == QuestState::Finish; });
    Until(SignManager::IsLoginComplete);
    EXPECT_EQ(StateOf(GameManager::MyPlayer()->NormalQuestList, openHelp), QuestState::Finish);
    // The line must come back without a message to the player.
    EXPECT_FALSE(IsShown("PopupMessage"));
}

TEST_F(QuestScreens, AMissionIsTakenOnceAndTheOthersTogether) {
    constexpr int32_t login = 101;
    const auto& daily = GameManager::MyPlayer()->DailyQuestList;
    ASSERT_EQ(StateOf(daily, login), QuestState::Finish);
    Open(SceneType::LobbyQuest);
    Tap("LobbyQuestManager/rootObj/questList/dragPanel/QuestRow0/takeButton");
    CloseReward();
    EXPECT_EQ(StateOf(daily, login), QuestState::EndReward);
    // With the only finished mission taken, there is nothing left for the button that takes all.
    EXPECT_FALSE(IsShown("LobbyQuestManager/rootObj/takeAllButton"));

    FinishAll(QuestInfo::QuestCategory::Daily);
    Tap("LobbyQuestManager/rootObj/takeAllButton");
    CloseReward();
    EXPECT_FALSE(IsShown("LobbyQuestManager/rootObj/takeAllButton"));
    for (const auto& [classId, quest] : daily) {
        // The mission for clearing the others is left out when all are taken. It stays at Finish
        // and has its own button, tapped below; it is number 109.
        bool isForAll = InfoManager::QuestInfos().At(classId)->Type == QuestInfo::QuestType::DailyQuestClear;
        EXPECT_EQ(quest->State, isForAll ? QuestState::Finish : QuestState::EndReward) << classId;
    }
    Tap("LobbyQuestManager/rootObj/allClearObj/allClearButton");
    CloseReward();
    EXPECT_EQ(StateOf(daily, 109), QuestState::EndReward);
}

TEST_F(QuestScreens, AtMidnightItCountsToTheNextOne) {
    const std::string left = "LobbyQuestManager/rootObj/resetObj/resetTime";
    Open(SceneType::LobbyQuest);
    std::string before = TextOf(left);
    DateTime now = InfoManager::Now();
    // Moves the clock forward by what is left of the day: at 21:30 that is two and a half hours.
    // Only the difference is taken from the game's time, so it does not matter how that stands to
    // UTC.
    Clock::SetUtcNow(Clock::UtcNow() + (now.Date().AddDays(1) - now));
    Frames(100);
    // The text must be longer than its fixed words and one more character, which means that a time
    // is still shown after midnight.
    EXPECT_GT(TextOf(left).size(), LanguageManager::GetText(LanguageKey::ResetLeftText).size() + 1) << before;
}

TEST_F(QuestScreens, ARefusalLeavesTheScreenUsable) {
    Open(SceneType::LobbyQuest);
    // Only the next request is refused. The same button is tapped again below and must work, so
    // the refusal may leave neither the row nor the screen blocked.
    server->RefuseNext(PacketType::QuestReward, ResultCode::StateError);
    Tap("LobbyQuestManager/rootObj/questList/dragPanel/QuestRow0/takeButton");
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(300);
    Tap("PopupMessage/okButton");
    Frames(300);
    Tap("LobbyQuestManager/rootObj/questList/dragPanel/QuestRow0/takeButton");
    CloseReward();
}

TEST_F(QuestScreens, ManyAreTakenInTurnsAndARefusalKeepsWhatCameBefore) {
    using Category = QuestInfo::QuestCategory;
    // How many missions go into one request.
    constexpr size_t atOnce = 20;
    const ClientPlayerInstance& player = *GameManager::MyPlayer();
    for (Category category : {Category::Daily, Category::Weekly, Category::PassDaily, Category::PassSeason})
        FinishAll(category);
    // Gathers the missions that can be taken from the game's four lists as they are at the time of
    // the call, so the same lambda serves before and after.
    auto findDone = [&] {
        std::vector<std::shared_ptr<QuestInstance>> done;
        for (const auto* quests : {&player.DailyQuestList, &player.WeeklyQuestList,
                                   &player.PassDailyQuestList, &player.PassSeasonQuestList})
            std::ranges::copy_if(quests->Values(), std::back_inserter(done), &QuestInstance::CanTakeReward);
        return done;
    };
    // Game and server must agree on the money, also when only a part of the rewards was paid.
    auto expectSamePurse = [&] {
        for (PropertyType money : {PropertyType::Gold, PropertyType::RubyFree})
            EXPECT_EQ(player.Property->GetProperty(money), Account()->Player->Property->GetProperty(money));
    };
    size_t count = findDone().size();
    // There must be more than one request can hold, or there would be no second one to refuse.
    ASSERT_GT(count, atOnce);
    int32_t first = findDone().front()->ClassId;
    bool hasEnded = false;
    TakeQuestRewards(findDone(), [&] { hasEnded = true; });
    // The refusal may be set only once the server has paid the first request. Set earlier, it
    // would hit that one, and nothing would have come before it.
    Until([&] { return Account()->Quests.At(first)->State == QuestState::EndReward; });
    server->RefuseNext(PacketType::QuestReward, ResultCode::StateError);
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(300);
    Tap("PopupMessage/okButton");
    // The message comes first and the reward popup after it, with what the first request brought.
    CloseReward();
    EXPECT_TRUE(hasEnded);
    // Only the first turn counts: of 25 missions, 20 are taken and 5 stay for the next call.
    EXPECT_EQ(findDone().size(), count - atOnce);
    expectSamePurse();

    TakeQuestRewards(findDone(), nullptr);
    CloseReward();
    EXPECT_TRUE(findDone().empty());
    expectSamePurse();
}

TEST_F(QuestScreens, TheGuideOpensItsDaysAndEndsWithItsReward) {
    Open(SceneType::LobbyGuideQuest);
    Tap("LobbyGuideQuestManager/rootObj/cardRow/cardPattern0/takeButton");
    CloseReward();
    Tap("LobbyGuideQuestManager/rootObj/tabs/tabPattern1");
    EXPECT_FALSE(IsShown("LobbyGuideQuestManager/rootObj/cardRow/cardPattern0/goButton"));  // tomorrow

    int32_t days = static_cast<int32_t>(InfoManager::GuideQuestInfo().DayDatas.size());
    std::shared_ptr<PlayerAccount> account = Account();
    // One more than the number of days, so that the last day is over too: with 7 days the progress
    // is 8.
    account->GuideQuest->DayProgress = static_cast<uint8_t>(days + 1);
    GameManager::MyPlayer()->SetGuideQuest(std::make_shared<GuideQuestInstance>(*account->GuideQuest));
    for (const auto& [classId, info] : InfoManager::QuestInfos()) {
        if (info->Category != QuestInfo::QuestCategory::GuideQuest) continue;
        auto quest = std::make_shared<QuestInstance>();
        // The inner assignment comes first: the class id is set, and its value then serves as the
        // id too.
        quest->Id = static_cast<uint64_t>(quest->ClassId = classId);
        quest->State = QuestState::EndReward;
        account->Quests.Set(classId, quest);
        GameManager::MyPlayer()->SetQuest(std::make_shared<QuestInstance>(*quest));
    }
    Frames(5);
    // Tabs count from 0, so this is the one behind the last day, where the final reward waits.
    Tap("LobbyGuideQuestManager/rootObj/tabs/tabPattern" + std::to_string(days));
    Tap("LobbyGuideQuestManager/rootObj/finishButton");
    CloseReward();
    EXPECT_TRUE(GameManager::MyPlayer()->GuideQuest->IsFinish());
}

TEST_F(QuestScreens, AMissionPointsAtWhatItNeeds) {
    // A kind of mission and the object its way should lead to, which must then carry an effect
    // that points it out.
    const std::pair<QuestInfo::QuestType, const char*> cases[] = {
        {QuestInfo::QuestType::TryDeckSchoolChange, "schoolChangeButton"},
        {QuestInfo::QuestType::TryUnitLock, "LobbyCharacterInvenUnitObj0"},
        {QuestInfo::QuestType::StageClear, "_leader"}};
    for (auto [type, target] : cases) {
        const auto* way = InfoManager::QuestMoveSceneInfo().GetMoveSceneData(type);
        ASSERT_TRUE(way);
        QuestMoveSceneInfo::MoveScene(*way, nullptr);
        Until([target] {
            Object* object = Scenes::FindObject(target);
            // The object may not exist yet while the scene is changing, so it is checked before
            // its children are searched.
            return object && object->GetComponentInChildren<CommonEffect>(true);
        });
        // Back home after each case, so that the next way starts from the same place.
        LobbyManager::GetInstance()->GoToLobbyHome();
        Until([] { return IsCurrent(SceneType::LobbyHome); });
    }
}

TEST_F(QuestScreens, TheGuidesRewardIsChosenAndCanBeChanged) {
    // A reference into the game's record. The checks below rely on the choice being written into
    // this same object and not into a new one.
    GuideQuestInstance& guide = *GameManager::MyPlayer()->GuideQuest;
    // -1 stands for no choice yet. It is set on both sides, so that game and server start alike.
    guide.SelectIndex = Account()->GuideQuest->SelectIndex = -1;
    PopupManager::Show(PopupType::GuideQuestRewardSelect);
    Frames(300);
    Tap("PopupGuideQuestRewardSelect/closeButton");  // no choice takes the first one and leads there
    Until([] { return IsCurrent(SceneType::LobbyGuideQuest); });
    EXPECT_EQ(guide.SelectIndex, 0);
    Frames(300);
    std::string first = TextOf("LobbyGuideQuestManager/rootObj/rewardLabel");
    Tap("LobbyGuideQuestManager/rootObj/changeButton");
    Frames(300);
    Tap("PopupGuideQuestRewardSelect/cardView/cardRow/cardPattern1");
    // Tapping a card only marks it; this button makes the choice.
    Tap("PopupGuideQuestRewardSelect/chooseButton");
    Until([] { return !IsShown("PopupGuideQuestRewardSelect"); });
    EXPECT_EQ(guide.SelectIndex, 1);
    EXPECT_NE(TextOf("LobbyGuideQuestManager/rootObj/rewardLabel"), first);
}

TEST_F(QuestScreens, AMissionEventEndsWithItsReward) {  // on its last day
    FinishAll(QuestInfo::QuestCategory::EventQuest);
    Open(SceneType::LobbyQuestMissionEvent);
    size_t days = InfoManager::QuestMissionEventInfos().begin()->second->DayDatas.size();
    for (size_t day = 0; day < days; day++) {
        Tap("LobbyQuestMissionEventManager/rootObj/tabs/tabPattern" + std::to_string(day));
        // A taken card gives up the first place, so the button is looked for at card 0 again and
        // again. The loop ends when the card there has nothing to take.
        while (IsShown("LobbyQuestMissionEventManager/rootObj/cardRow/cardPattern0/takeButton")) {
            Tap("LobbyQuestMissionEventManager/rootObj/cardRow/cardPattern0/takeButton");
            CloseReward();
        }
    }
    // As with the guide, the tab behind the last day holds the final reward.
    Tap("LobbyQuestMissionEventManager/rootObj/tabs/tabPattern" + std::to_string(days));
    Tap("LobbyQuestMissionEventManager/rootObj/finishButton");
    CloseReward();
    EXPECT_TRUE(GameManager::MyPlayer()->PlayerQuestMissionEvent->IsFinish());
}

class PassScreen : public QuestScreens {
  protected:
    // What the server holds of the pass, and what the player sees of it.
    void ChangePass(const std::function<void(VyrPassInstance&)>& change) {
        change(*Account()->Pass);
        GameManager::MyPlayer()->SetVyrPass(std::make_shared<VyrPassInstance>(*Account()->Pass));
    }
    // Reads the game's present pass at each call, since the object behind it can be replaced.
    static const VyrPassInstance& Pass() { return *GameManager::MyPlayer()->VyrPass; }
    // Of the whole season, as the screen has it.
    static int32_t ShownPoints() {
        // Takes the digits before the slash and skips separators: "1,250/30,000" gives 1250.
        // Without a digit in front it gives -1, which no real number of points can be mistaken
        // for.
        std::string digits;
        for (char c : TextOf("LobbyVyrPassManager/rootObj/totalLabel")) {
            if (c == '/') break;
            if (std::isdigit(static_cast<unsigned char>(c))) digits += c;
        }
        return digits.empty() ? -1 : std::stoi(digits);
    }
    // Both numbers count from 0. Track 0 holds the free rewards and track 1 the paid ones: Icon(0,
    // 1) is the first paid reward.
    static std::string Icon(int step, int track) {
        return "LobbyVyrPassManager/rootObj/rewardObj/scrollView/stepGrid/stepPattern" +
               std::to_string(step) + "/iconObjs" + std::to_string(track) + "/CommonItemIcon0";
    }
};

TEST_F(PassScreen, RewardsAreTakenInTheirOrder) {
    ChangePass([](VyrPassInstance& pass) {
        // Points for three levels open four rewards, steps 0 to 3, as the first needs no points.
        // That is why FreeStep ends at 4.
        pass.Point = 3 * InfoManager::VyrPassInfos().At(pass.ClassId)->StepPoint;
    });
    Open(SceneType::LobbyVyrPass);
    Tap(Icon(1, 0));  // not before the first
    EXPECT_EQ(Pass().FreeStep, 0);
    Tap(Icon(0, 0));
    CloseReward();
    EXPECT_EQ(Pass().FreeStep, 1);
    Tap("LobbyVyrPassManager/rootObj/takeAllButton");
    CloseReward();
    EXPECT_EQ(Pass().FreeStep, 4);
    // -1 means that the paid track has not been bought, so taking all leaves it alone.
    EXPECT_EQ(Pass().PaidStep, -1);
    EXPECT_FALSE(IsShown("LobbyVyrPassManager/rootObj/takeAllButton"));
}

TEST_F(PassScreen, OpensAtTheNextReward) {
    // With points for 25 levels and 20 rewards taken, the next is step 20. It is tapped without
    // any scrolling, so the list must have opened there.
    constexpr int taken = 20;
    ChangePass([](VyrPassInstance& pass) {
        pass.Point = 25 * InfoManager::VyrPassInfos().At(pass.ClassId)->StepPoint;
        pass.FreeStep = taken;
    });
    Open(SceneType::LobbyVyrPass);
    Frames(300);
    Tap(Icon(taken, 0));
    CloseReward();
    EXPECT_EQ(Pass().FreeStep, taken + 1);
}

TEST_F(PassScreen, BeyondTheLastLevelPointsCountForGold) {
    Open(SceneType::LobbyVyrPass);
    const VyrPassInfo& info = *InfoManager::VyrPassInfos().At(Pass().ClassId);
    // Sets the points, has the screen draw itself anew and gives both labels as one text, such as
    // "MAX MAX".
    auto show = [&](int32_t point) {
        ChangePass([&](VyrPassInstance& pass) { pass.Point = point; });
        LobbyManager::GetInstance()->GetCurrentLobbyScene()->CurrentRefresh();
        return TextOf("LobbyVyrPassManager/rootObj/levelLabel") + " " +
               TextOf("LobbyVyrPassManager/rootObj/pointLabel");
    };
    // Where the levels end and the points for gold begin. With a maximum of 1,000 and 100 of them
    // extra, this is 900: 899 still shows a level, 900 shows MAX with 0 of 100, and 1,000 shows
    // MAX twice.
    int32_t last = info.MaxPoint - info.MaxExtraPoint;
    EXPECT_EQ(show(last - 1),
              FormatText("{0} {1:n0}/{2:n0}", info.FreeSteps.size() - 1, info.StepPoint - 1, info.StepPoint));
    EXPECT_EQ(show(last), FormatText("MAX 0/{0:n0}", info.MaxExtraPoint));
    EXPECT_EQ(show(info.MaxPoint), "MAX MAX");
}

TEST_F(PassScreen, AMissionThatWaitsForAnotherStandsBehindTheOpenOnes) {
    auto quests = GameManager::MyPlayer()->PassSeasonQuestList.Values();
    // The table is changed for this one test: the first mission now needs the last, which is still
    // being played. The second counts as taken.
    auto& info = const_cast<QuestInfo&>(*InfoManager::QuestInfos().At(quests.front()->ClassId));
    info.NeedQuestClear = quests.back()->ClassId;
    quests.back()->State = QuestState::Playing;
    quests[1]->State = QuestState::EndReward;
    // Kept by pointer, since sorting moves the places in the list.
    auto waiting = quests.front();
    auto done = quests[1];
    QuestRow::Sort(quests);
    // Put back before the checks, because the table is shared and would keep the change for
    // whatever runs next.
    info.NeedQuestClear = 0;
    EXPECT_EQ(quests.back(), done);
    // The order at the end of the list: the waiting mission comes after the open ones, but before
    // the one already taken.
    EXPECT_EQ(quests[quests.size() - 2], waiting);
}

TEST_F(PassScreen, ThePaidTrackIsBoughtForRubies) {
    Open(SceneType::LobbyVyrPass);
    const std::string button = "LobbyVyrPassManager/rootObj/rewardObj/paidTrackObj/activateButton";
    int32_t points = Pass().Point;
    Tap(button);
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(300);
    Tap("PopupMessage/okButton");
    Until([] { return Pass().IsPaidPass(); });
    Frames(10);
    // Buying the pass also brings points, not just the paid track.
    EXPECT_GT(Pass().Point, points);
    EXPECT_FALSE(IsShown(button));
    EXPECT_TRUE(FrontUiManager::IsScreenLocked());  // while the track shows what it has
    // The screen takes no taps during the show, so the first paid reward can only be tapped after
    // it.
    Until([] { return !FrontUiManager::IsScreenLocked(); });
    Tap(Icon(0, 1));
    CloseReward();
}

TEST_F(PassScreen, ThePaidTrackGivesItsOwnRewards) {
    // 0 stands for a bought track with nothing taken yet, so this test needs no purchase.
    ChangePass([](VyrPassInstance& pass) { pass.PaidStep = 0; });
    Open(SceneType::LobbyVyrPass);
    Tap(Icon(0, 1));
    CloseReward();
    EXPECT_EQ(Pass().PaidStep, 1);
    // The two tracks count apart from each other: taking a paid reward must not move the free one.
    EXPECT_EQ(Pass().FreeStep, 0);
}

TEST_F(PassScreen, GoldOfTheLastSeasonIsOfferedOnce) {
    ChangePass([](VyrPassInstance& pass) { pass.ExSeasonGold = 5000; });
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyVyrPass);
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(300);
    Tap("PopupMessage/okButton");
    CloseReward();
    // With the gold back at 0 there is nothing left to offer the next time.
    EXPECT_EQ(Pass().ExSeasonGold, 0);
}

TEST_F(PassScreen, MissionsBringPoints) {
    FinishAll(QuestInfo::QuestCategory::PassDaily);
    ChangePass([](VyrPassInstance& pass) {
        pass.Point = InfoManager::VyrPassInfos().At(pass.ClassId)->StepPoint - 1;  // almost the next level
    });
    Open(SceneType::LobbyVyrPass);
    Tap("LobbyVyrPassManager/rootObj/tabs/tabPattern1");
    const char* takeButton = "LobbyVyrPassManager/rootObj/questList/dragPanel/QuestRow0/takeButton";
    Until([&] { return CanTap(takeButton); });  // the list flies in
    Tap(takeButton);
    CloseReward();
    int32_t points = Pass().Point;
    // The game has the new points as soon as the reward is closed, while the label still shows the
    // old ones. It catches up only when the effect has reached the icon, so the waits below follow
    // that order.
    EXPECT_GT(points, ShownPoints());
    Until([] { return IsShown("LobbyVyrPassManager/rootObj/pointIcon/effect90197"); });
    Until([&] { return ShownPoints() == points; });
    // The next tap has to wait until the show for the first points has let go of the screen.
    Until([] { return !FrontUiManager::IsScreenLocked(); });
    Tap("LobbyVyrPassManager/rootObj/takeAllButton");
    CloseReward();
    EXPECT_GT(Pass().Point, points);
    EXPECT_EQ(ShownPoints(), points);  // the others are on their way
    Until([] { return FrontUiManager::IsScreenLocked(); });
    // Leaves the screen in the middle of the show. The lock must go with it, or the player could
    // tap nothing anywhere.
    LobbyManager::GetInstance()->GetCurrentLobbyScene()->Off();
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    LobbyManager::GetInstance()->GetCurrentLobbyScene()->On();
    // Back on the screen, the interrupted show must not have left the button for taken missions
    // behind.
    EXPECT_FALSE(IsShown("LobbyVyrPassManager/rootObj/takeAllButton"));
}

}  // namespace
}  // namespace vyr
