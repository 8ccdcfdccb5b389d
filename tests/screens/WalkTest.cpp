// The first hour of a player, by touches alone.
#include "Game.h"
#include "PlayerState.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "lobby/home/LobbyHomeEntry.h"
#include "match/play/BattleManager.h"
#include "match/result/BattleResultManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Plays through the real screens in layers: Until runs frames, TouchUntil adds taps to that, and
// Touch and Reach wait for one button or one screen. The longer steps are built from these, and
// each expects the screen on which the step before it ended.
class WalkTest : public GameTest {
  protected:
    static constexpr int32_t FirstStage = 110102;  // the practice before it is over
    static inline const std::string Squad = "LobbySquadManager/rootObj/squadObj/";
    static inline const std::string Character = "LobbyCharacterManager/rootObj/stageObj/";

    WalkTest() : GameTest(SmallScreen()) {}

    // The condition is asked before the first frame, so what already holds costs no time. After
    // 700 frames without success it throws, naming the current aim and all that could be tapped
    // then. Conditions that run frames themselves, as in TouchUntil, stretch this limit: 5 frames
    // there and 1 here make about 4200.
    void Until(const std::function<bool()>& isSo) {
        constexpr int limit = 700;
        for (int frame = 0; !isSo(); frame++) {
            if (frame == limit)
                throw std::runtime_error("the walk ends on the way to " + _aim + WhatCanBeTouched());
            engine->Frame(LongFrame);
        }
    }
    static std::string WhatCanBeTouched() {
        std::string list;
        for (const TouchBox* box : TouchBox::Running()) {
            std::string path = box->GetObject()->Path();
            if (CanTap(path)) list += "\n" + path;
        }
        return list;
    }
    // The aim is set before waiting, so that a failure names this button. Even with no buttons to
    // press, the wait skips stories and closes help that would cover it.
    void Touch(const std::string& path) {
        _aim = path;
        TouchUntil([&] { return CanTap(path); }, {});
        Tap(path);
    }
    // Touches whatever of these a finger reaches, until it is so.
    void TouchUntil(const std::function<bool()>& isSo, std::initializer_list<std::string> buttons) {
        Until([&] {
            if (isSo()) return true;
            // Gives the screen time to react between two rounds of taps. The condition is asked
            // again at the end of the round, since the taps may have fulfilled it.
            engine->Frames(5, LongFrame);
            if (IsShown("DialogueManager")) SkipStory();
            for (const std::string& button : buttons) {
                if (CanTap(button)) Tap(button);
            }
            for (const char* help :
                 {"PopupHelp/closeButton", "FrontUiManager/popups/PopupHelp/closeButton"}) {
                if (CanTap(help)) Tap(help);  // it explains itself once
            }
            return isSo();
        });
    }
    // Taps one button per call, looking for the last step first: the confirmation, then the skip
    // button, then the menu that holds it. Repeated calls from TouchUntil thus work through the
    // menu to the end.
    static void SkipStory() {
        const std::string menu = "DialogueManager/menu/menuObj/";
        for (const std::string& button : {std::string("FrontUiManager/messages/PopupMessage/okButton"),
                                          menu + "menuButtonsObj/skipButton", menu + "menuButton"}) {
            if (CanTap(button)) return Tap(button);
        }
    }
    void Reach(SceneType screen) {
        _aim = EnumName(screen);
        // Being current is not enough: touches have to wait until the screen lock is gone as well.
        TouchUntil([screen] { return IsCurrent(screen) && !FrontUiManager::IsScreenLocked(); }, {});
    }
    void GoBackTo(SceneType screen) {
        Touch("LobbyManager/rootPanel/topLeftContainer/backBtnObj/backButton");
        Reach(screen);
    }
    // Gets through whatever greets the player at home. If the reward choice comes up, closing it
    // leads to the missions, so the walk returns and starts over, looking up the entry again for
    // the newly opened home.
    void ReachHome() {
        Reach(SceneType::LobbyHome);
        auto* entry = Scenes::FindObject("LobbyHomeManager")->GetComponent<LobbyHomeEntry>();
        const std::string choice = "PopupGuideQuestRewardSelect/closeButton";
        TouchUntil(
            [=] { return CanTap(choice) || (!entry->IsPlaying() && !PopupManager::IsShowPopup()); },
            {"PopupReward/okButton", "PopupLobbyHomeAttendance/closeButton", "PopupNoticeBanner/closeButton",
             "PopupNotice/closeButton", "PopupPackagePopup/closeButton"});
        if (!CanTap(choice)) return;
        Touch(choice);  // leads a new player to his missions
        Reach(SceneType::LobbyGuideQuest);
        GoBackTo(SceneType::LobbyHome);
        ReachHome();
    }

    void SignIn(const std::string& name) {
        Touch("StartManager/signIn/agreeToggle");
        Touch("StartManager/signIn/guestButton");
        Until([] { return CanTap("PopupCreateAccount/nameInput"); });
        Scenes::FindObject("PopupCreateAccount/nameInput")->GetComponent<TextInput>()->SetValue(name);
        Touch("PopupCreateAccount/okButton");
        ReachHome();
    }
    void GoToStages() {
        Touch("LobbyHomeManager/rootObj/bottomMenu/btnGrid/btns7/touchButton");
        Reach(SceneType::LobbyGame);
        Touch("LobbyGameManager/rootObj/modeRow/btns0/button");
        Reach(SceneType::LobbyGameWorld);
        Touch("LobbyGameWorldManager/rootObj/nextBtn");
        Reach(SceneType::LobbyGameStory);
    }
    // The stage is the index in the grid, from 0. The walk pairs it with the id FirstStage +
    // stage, so 1 stands for 110103.
    void GoToSquad(int stage) {
        Touch("LobbyGameStoryManager/rootObj/stageRowObj/stageRow/stageObjGrid/_stageObjPref" +
              std::to_string(stage) + "/cardButton");
        Touch("PopupStageReady/startButton");
        Reach(SceneType::LobbySquad);
    }
    // With a card whenever there is a choice, and through the result. The last player of the bench stays at
    // home, and is as weak as before.
    void Play(const std::function<void()>& meanwhile = {}) {
        Touch(Squad + "benchObj/iconObjs4");
        Touch("LobbySquadManager/rootObj/selectBtnObj/removeButton");
        Touch(Squad + "start/startButton");
        // The extra action has to happen in a running match, so it waits for IsPlaying and not
        // merely for the battle screen.
        if (meanwhile) {
            TouchUntil(
                [] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; },
                {});
            meanwhile();
        }
        const std::string result = "BattleResultManager/rootObj/stage/";
        TouchUntil([] { return BattleResultManager::GetInstance() != nullptr; },
                   {"BattleManager/rootPanel/skillContainer/obj/cards0",
                    "PopupBattleSetting/gamePage/continueButton"});
        // Covers a win and a defeat alike, so Play returns to the story screen either way; callers
        // learn the outcome from Stars.
        TouchUntil(
            [] { return IsCurrent(SceneType::LobbyGameStory); },
            {result + "stageWin/stageWinStar/nextButton",
             result + "stageWin/stageWinResult/resultReward/nextButton", "PopupBattleResultMvp/nextButton",
             "PopupPlayerLevelUp/okButton", result + "stageWin/stageWinResult/resultUnit/nextButton",
             result + "stageLose/storyButton"});
        // The wait above ends as soon as the screen is current; this one also waits for the lock
        // to go.
        Reach(SceneType::LobbyGameStory);
    }
    // A stage without a clear record counts as 0 stars.
    static int Stars(int32_t stageId) {
        const auto* clear = MyPlayer()->StageClearList.Find(stageId);
        return clear ? (*clear)->GetStartCount() : 0;
    }
    void ExpectSameAsServer() {
        EXPECT_EQ(FindDifferences(*server), "");
    }

    void WalkThroughTheFirstHour(const std::function<void()>& inTheFirstMatch = {});

    std::string _aim;
};

void WalkTest::WalkThroughTheFirstHour(const std::function<void()>& inTheFirstMatch) {
    SignIn("Mina");
    GoToStages();
    GoToSquad(0);
    Touch(Squad + "autoSettingButton");
    Touch(Squad + "unitObjMains3");
    Touch(Squad + "unitObjMains4");
    Play(inTheFirstMatch);
    // The match just played is number 1. The check below raises the count first, so it allows 14
    // matches in all and then gives up.
    int matches = 1, stage = 0;
    while (MyPlayer()->Level() < 2 || Stars(FirstStage) < 3 || Stars(FirstStage + 1) == 0) {
        ASSERT_LT(++matches, 15);
        // The first stage is repeated until it has 3 stars; after that a single star is enough to
        // move on. With 2 stars on 110102 it is played again, with 3 the next match is on 110103.
        if (Stars(FirstStage + stage) == 3 || (stage > 0 && Stars(FirstStage + stage) > 0)) stage++;
        GoToSquad(stage);
        Play();
    }
    for (SceneType screen : {SceneType::LobbyGameWorld, SceneType::LobbyGame, SceneType::LobbyHome})
        GoBackTo(screen);
    ReachHome();  // there the first match is rewarded

    Touch("LobbyHomeManager/rootObj/bottomMenu/btnGrid/btns2/touchButton");
    Reach(SceneType::LobbyCharacterInven);
    Touch("LobbyCharacterInvenManager/rootObj/listObj/invenUnit/list/dragPanel/LobbyCharacterInvenUnitObj0");
    Reach(SceneType::LobbyCharacter);
    // Who has played may be as strong as the team allows by now.
    auto level = [] { return TextOf(Character + "characterViewer/stat/levelLabel"); };
    // Looks for a player still at level 1, so that one level up must show 2. Play keeps one on the
    // bench out of the matches for this.
    TouchUntil([&] { return level() == "1"; }, {Character + "nextButton"});
    Touch(Character + "tabs/tabPattern1");
    Touch(Character + "characterUpgrades1/autoLevelUpButton");
    Touch("PopupAutoLevelUpConfirm/okButton");
    Until([&] { return level() == "2"; });
    for (SceneType screen : {SceneType::LobbyCharacterInven, SceneType::LobbyHome}) GoBackTo(screen);
    ExpectSameAsServer();

    // A new start without signing in: the start button alone must lead home, to the same state the
    // server has.
    StartProgram();
    GoToTitle();
    Touch("StartManager/startButton");
    ReachHome();
    ExpectSameAsServer();
}

TEST_F(WalkTest, AllOfItIsThereAtTheNextStart) {
    GoToTitle();
    Touch("StartManager/languageButton");
    Frames(20);  // it begins anew
    WalkThroughTheFirstHour();
}

// What was saved holds, and so does the match that is being played.
TEST_F(WalkTest, InKoreanWithAServerThatEndsDuringAMatch) {
    GoToTitle();
    // The action runs in the first match only, so all later matches, the upgrade and the
    // comparisons use the restarted server.
    WalkThroughTheFirstHour([this] {
        KillServer();
        StartServerAgain();
    });
}

}  // namespace
}  // namespace vyr
