#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/GachaInstances.h"
#include "data/records/StageInstances.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/LobbyHomeBattle.h"
#include "lobby/home/room/MyHomeMap.h"
#include "lobby/shell/LobbyManager.h"
#include "program/GameProgram.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

class HomeTest : public GameTest {
  protected:
    static std::string At(const std::string& path) { return "LobbyHomeManager/rootObj/" + path; }
    static bool IsFree() {
        return !FrontUiManager::IsScreenLocked() && !FrontUiManager::GetInstance()->sceneChange->IsShow();
    }
    void GoHome() {
        GoToLobby();
        Frames(200);  // the cover slides away
    }
};

TEST_F(HomeTest, EveryButtonLeadsToItsScreen) {
    GoHome();
    constexpr std::pair<const char*, SceneType> buttons[] = {
        {"bottomMenu/btnGrid/btns1/touchButton", SceneType::LobbyMyRoom},
        {"bottomMenu/btnGrid/btns2/touchButton", SceneType::LobbyCharacterInven},
        {"bottomMenu/btnGrid/btns3/touchButton", SceneType::LobbySquad},
        {"bottomMenu/btnGrid/btns5/touchButton", SceneType::LobbyGacha},
        {"bottomMenu/btnGrid/btns6/touchButton", SceneType::LobbyStore},
        {"bottomMenu/btnGrid/btns7/touchButton", SceneType::LobbyGame},
        {"btns/scrollView/friendBtn", SceneType::LobbyFriend},
        {"btns/scrollView/characterBookBtn", SceneType::LobbyCharacterInven},
        {"btns/scrollView/teamMakeBtn", SceneType::LobbySquadBook},
        {"vyrPassBtn/vyrPassButton", SceneType::LobbyVyrPass},
        {"training/boardButton", SceneType::LobbySquad}};  // there is no reward yet
    for (auto [path, scene] : buttons) {
        SCOPED_TRACE(path);
        Tap(At(path));
        Until([scene = scene] { return IsCurrent(scene) && IsFree(); });
        LobbyManager::GetInstance()->GoToLobbyHome();
        Until([] { return IsCurrent(SceneType::LobbyHome) && IsFree(); });
        Frames(200);
    }
}

TEST_F(HomeTest, TheMatchGoesOnBehindTheLobbysScreens) {
    GoToLobby();
    Ref<LobbyHomeBattle> battle = Engine::Get<HomeCourt>().CurrentLobbyHomeBattle;
    ASSERT_TRUE(battle);
    EXPECT_FALSE(battle->IsPause);
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyFriend);
    Until([] { return IsCurrent(SceneType::LobbyFriend); });
    ASSERT_TRUE(battle);
    EXPECT_TRUE(battle->IsPause);
    EXPECT_FALSE(IsShown("LobbyHomeManager/myHomeManager"));
    LobbyManager::GetInstance()->LeaveLobbyScene(SceneType::LobbyFriend);
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_FALSE(battle->IsPause);
    EXPECT_TRUE(IsShown("LobbyHomeManager/myHomeManager"));
}

TEST_F(HomeTest, WhatWaitsIsTakenWithOneTapAndThenCounts) {
    GoHome();
    const std::string icon = At("coolTimeReward/LobbyHomeCoolTimeRewardObj0/infoButton");
    EXPECT_EQ(TextOf(icon + "/scaleObj/countLabel"), "x300");
    int32_t gold = MyPlayer()->Gold();
    Tap(icon);
    Until([] { return IsShown("PopupReward/okButton"); });
    EXPECT_EQ(MyPlayer()->Gold(), gold + 300);
    while (IsShown("PopupReward")) {  // the first tap shows all at once
        Frames(300);
        Tap("PopupReward/okButton");
        Frames(300);
    }
    EXPECT_FALSE(IsShown(icon + "/scaleObj/countLabel"));
    Tap(icon);  // now it tells about itself
    Until([] { return IsShown("PopupLobbyHomeCoolTimeRewardInfo/okButton"); });
    Frames(100);
    Tap("PopupLobbyHomeCoolTimeRewardInfo/okButton");

    Clock::SetUtcNow(Clock::UtcNow().AddHours(100));
    Until([&] { return IsShown(icon + "/scaleObj/countLabel"); });
    EXPECT_EQ(TextOf(icon + "/scaleObj/countLabel"), "x3,600");
    EXPECT_TRUE(IsShown(icon + "/scaleObj/maxSprite"));
}

TEST_F(HomeTest, ARefusedTrainingDoesNotStopTheEntry) {
    SignInTester(*server);
    GameManager::SetLocalValue(PlayerPrefKey::UnlockClan, false);
    server->RefuseNext(PacketType::TrainingStart, ResultCode::DbError);
    GoToTitle();
    Tap("StartManager/startButton");
    Until([] { return IsShown("PopupMessage/okButton"); });
    EXPECT_FALSE(MyPlayer()->Training->IsPlayingTraining());
    Frames(100);
    Tap("PopupMessage/okButton");
    Until([] { return GameManager::GetLocalBool(PlayerPrefKey::UnlockClan, false); });
}

// ---- the room ----

TEST(MyHomeMapTest, FindsWaysAroundWhatStandsThere) {
    MyHomeMap map;
    map.Init(2, 1);
    for (PosStruct pos : {PosStruct(-2, -1), PosStruct(2, 1)}) EXPECT_TRUE(map.IsEmptyPos(pos));
    EXPECT_FALSE(map.IsEmptyPos({3, 0}));
    EXPECT_EQ(map.GetWay({0, 0}, {1, 0}), (std::vector<PosStruct>{{1, 0}, {0, 0}}));

    map.SetObject(0, -1, 1, 2);
    EXPECT_TRUE(map.GetWay({-1, 0}, {0, 0}).empty());
    EXPECT_EQ(map.GetWay({-1, 0}, {1, 0}).size(), 5u);
    map.SetObject(0, 1, 1, 1);
    EXPECT_TRUE(map.GetWay({-1, 0}, {1, 0}).empty());
}

}  // namespace
}  // namespace vyr
