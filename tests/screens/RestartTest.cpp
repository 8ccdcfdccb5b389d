// The game begins anew from wherever it is: nothing of before is left, and the next login works.
#include "Game.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/result/BattleResultManager.h"
#include "net/packets/StagePackets.h"
#include "ui/front/FrontUiLoading.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Restarts the game at many moments and compares what is left with a clean title screen. The
// constructor logs in, restarts once and keeps a dump of the object tree; RestartHere later
// demands the same tree, no player, no match and no error in the log. Tests go in rounds, and each
// round starts from the title that the one before has left, so they rely on RestartHere waiting
// for the title.
class RestartTest : public GameTest {
  protected:
    RestartTest() {
        Log::SetQuiet(true);
        Log::Clear();
        GoToLobby();
        GameManager::RestartGame();
        WaitForTitle();
        // Taken after a login and a restart, so what such a round creates once and keeps is
        // already part of the dump.
        _title = engine->DumpTree();
    }

    void WaitForTitle() {
        Until([] { return LobbyManager::GetInstance() == nullptr && IsShown("StartManager/startButton"); });
        engine->Frames(10, LongFrame);  // whoever is late comes now
    }
    void Login() {
        Tap("StartManager/startButton");
        Until([] { return IsCurrent(SceneType::LobbyHome); });
    }
    void RestartHere() {
        GameManager::RestartGame();
        WaitForTitle();
        EXPECT_EQ(MyPlayer(), nullptr);
        EXPECT_EQ(BattleManager::GetInstance(), nullptr);
        EXPECT_EQ(BattleResultManager::GetInstance(), nullptr);
        // A match may run at another speed, which must not carry over to the title.
        EXPECT_EQ(Clock::Scale(), 1);
        EXPECT_EQ(GameManager::CurrentScene(), SceneType::Start);
        EXPECT_EQ(GameManager::CurrentSceneDepth(), 0);
        EXPECT_FALSE(FrontUiManager::IsScreenLocked());
        EXPECT_FALSE(FrontUiManager::GetInstance()->loading->IsActive());
        EXPECT_FALSE(FrontUiManager::GetInstance()->sceneChange->IsSeen());
        // One object left behind, or one missing, makes the texts differ.
        EXPECT_EQ(engine->DumpTree(), _title);
        for (const Log::Line& line : Log::Lines()) EXPECT_NE(line.Level, LogLevel::Error) << line.Text;
        // Emptied so that the messages of this round don't count against the next.
        Log::Clear();
    }
    void PlayUntil(const std::function<bool()>& isSo) { Until(isSo, 0.06f); }
    void EnterMatch() {
        constexpr int32_t stage = 110104;
        // Nobody touches the cards here, so only automatic play brings the match to a score or a
        // result.
        GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, true);
        RequestStageEnter enter;
        enter.StageClassId = stage;
        enter.DeckType = DeckType::Normal_1;
        // The match starts in the answer, so when this returns the stage has only been asked for.
        Ask(enter,
            [] { BattleEntry::Now().StartBattle({.BattleType = BattleType::Story, .StageClassId = stage}); });
    }

  private:
    std::string _title;  // all objects that are there
};

TEST_F(RestartTest, FromEachScreen) {
    for (SceneType scene : EnumMembers<SceneType>()) {
        // Leaves out what stands up to Lobby in the enum, and scenes that aren't screens of the
        // lobby.
        if (scene <= SceneType::Lobby || !SceneFlow::IsLobbyScene(scene)) continue;
        if (scene == SceneType::LobbyGameRoom) continue;  // leads home at once when nobody has a room
        SCOPED_TRACE(EnumName(scene));
        Login();
        LobbyManager::GetInstance()->AddLobbyScene(scene);
        // A screen may answer with a message instead of opening. Without the second condition the
        // wait would not end there.
        auto isOver = [scene] { return IsCurrent(scene) || IsShown("PopupMessage"); };
        Until(isOver);
        RestartHere();
    }
}

TEST_F(RestartTest, InTheMiddleOfTheLogin) {
    for (int frames : {1, 3, 10, 30, 60, 100}) {
        SCOPED_TRACE(frames);
        Tap("StartManager/startButton");
        Frames(frames);
        // RestartHere restarts again at once, so the second restart falls into the first one,
        // before the title is back.
        GameManager::RestartGame();
        RestartHere();
    }
    // After all the broken logins a whole one must still reach the home screen.
    Login();
}

TEST_F(RestartTest, WhileALostConnectionComesBack) {
    // Frames between the cut and the restart, few and many, so that the restart meets the
    // reconnecting at different stages.
    for (int frames : {1, 3, 10, 40, 150, 250, 350}) {
        SCOPED_TRACE(frames);
        Login();
        server->FindPeer(GameManager::MyPlayerId())->Close();
        Frames(frames);
        RestartHere();
    }
}

TEST_F(RestartTest, InTheMiddleOfEverything) {
    // The function is kept, not the manager: a restart removes the manager, and each login brings
    // another one.
    LobbyManager* (*lobby)() = LobbyManager::GetInstance;
    // Each moment begins right after a login, on the home screen, and returns with its state still
    // going on, for the restart to fall into.
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"before the home greets", [] {}},
        {"a screen is asked for", [&] { lobby()->AddLobbyScene(SceneType::LobbyStore); }},
        {"the cover goes up",
         [&] {
             lobby()->AddLobbyScene(SceneType::LobbySquad);
             Until([] { return FrontUiManager::GetInstance()->sceneChange->IsShow(); });
         }},
        {"a screen comes in",
         [&] {
             lobby()->AddLobbyScene(SceneType::LobbyGame);
             Until([&] { return lobby()->IsCurrent(SceneType::LobbyGame); });
             // The screen is already the current one; these frames stop somewhere after its start.
             Frames(20);
         }},
        {"a popup opens", [] { PopupManager::Show(PopupType::LobbyHomeSetting); }},
        {"a popup lies on another",
         [&] {
             PopupManager::Show(PopupType::LobbyHomeSetting);
             PopupManager::ShowAddPopup(PopupType::NickNameChange);
             Frames(10);
         }},
        {"rewards and a new level show",
         [] {
             Gains gains;
             gains.Goods.push_back({.Reward = {GoodType::Property, int32_t(PropertyType::Gold), 0, 100}});
             // Two rewards and the new level are asked for without a frame in between. Their
             // callbacks belong to the session that ends here, so a call after the restart fails
             // the test.
             for (int i = 0; i < 2; i++)
                 FrontUiManager::ShowCommonReward(gains, [] { FAIL() << "of the old session"; });
             FrontUiManager::ShowPlayerLevelUp([] { FAIL() << "of the old session"; });
         }},
        {"the server is asked",
         [] {
             FrontUiManager::ShowLoading();
             RequestStageEnter enter;
             enter.StageClassId = 110104;
             enter.DeckType = DeckType::Normal_1;
             // The restart comes before a frame has run, so the answer can only arrive late. A
             // refusal is ignored, a success fails the test.
             Ask(
                 enter, [] { FAIL() << "of the old session"; }, [](ResultCode) {});
         }},
        {"a match loads", [&] { EnterMatch(); }},
        {"a rally is played",
         [&] {
             EnterMatch();
             // Waits for the first point of side 0, so the match is well under way when the
             // restart comes.
             PlayUntil([] {
                 return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.Scores[0] > 0;
             });
         }},
        {"the result shows",
         [&] {
             EnterMatch();
             PlayUntil([] { return BattleResultManager::GetInstance() != nullptr; });
         }},
    };
    for (const auto& [name, begin] : moments) {
        SCOPED_TRACE(name);
        Login();
        begin();
        RestartHere();
    }
}

}  // namespace
}  // namespace vyr
