#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/records/StageInstances.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/PopupStageReady.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// The tester has cleared the first 60 stages: 110307 is open and was never won in the hard acts.
class StagesTest : public GameTest {
  protected:
    static constexpr const char* Stages =
        "LobbyGameStoryManager/rootObj/stageRowObj/scrollView/stageObjGrid/_stageObjPref";

    void OpenStory(SceneLobbyGameStoryArg arg = {}) {
        GoToLobby();
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyGameStory, arg);
        Until([] { return IsCurrent(SceneType::LobbyGameStory); });
        Frames(150);  // the cover has gone
    }
    // The one that the screen has chosen: it is marked as the next.
    std::string NextStage() const {
        for (int i = 0; i < 12; i++) {
            std::string stage = Stages + std::to_string(i);
            if (IsShown(stage + "/nextSprite")) return stage;
        }
        return {};
    }
    void OpenReady() {
        Tap(NextStage() + "/cardButton");
        Until([] { return IsShown("PopupStageReady/startButton"); });
        Frames(60);
    }
};

TEST_F(StagesTest, TheNextStageLeadsIntoItsMatch) {
    OpenStory();
    OpenReady();
    Tap("PopupStageReady/startButton");
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
}

TEST_F(StagesTest, ARefusedEntryLeavesThePopupUsable) {
    OpenStory();
    OpenReady();
    server->RefuseNext(PacketType::StageEnter, ResultCode::StageNotFound);
    Tap("PopupStageReady/startButton");
    Until([] { return IsShown("PopupMessage/okButton"); });
    Frames(60);
    Tap("PopupMessage/okButton");
    Frames(100);
    EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    Tap("PopupStageReady/startButton");
    Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
}

TEST_F(StagesTest, ASwipeLeadsToTheStageBesideItWhichThenIsChosen) {
    OpenStory({.InitStageClassId = 110203});
    Tap(Stages + std::string("2/cardButton"));
    Until([] { return IsShown("PopupStageReady/startButton"); });
    Frames(60);
    EXPECT_EQ(TextOf("PopupStageReady/numberLabel"), "Stage 2-3");
    Drag("PopupStageReady/swipeArea", {-300, 0});
    EXPECT_EQ(TextOf("PopupStageReady/numberLabel"), "Stage 2-4");
    Drag("PopupStageReady/swipeArea", {-100, 0});  // too short
    EXPECT_EQ(TextOf("PopupStageReady/numberLabel"), "Stage 2-4");
    Tap("PopupStageReady/closeButton");
    Frames(100);
    EXPECT_TRUE(IsShown(Stages + std::string("3/unitObj/_selectStageUnitAnimator")));
}

TEST_F(StagesTest, WhatAMatchHasOpenedIsShownOnceAndTheScreenIsFreeAgain) {
    OpenStory({.InitStageClassId = 110203, .OpenStageClassId = 110201, .OpenHiddenStageClassId = 110211});
    EXPECT_TRUE(FrontUiManager::IsScreenLocked());
    Until(
        [] {
            return !FrontUiManager::IsScreenLocked() &&
                   IsShown(Stages + std::string("2/unitObj/_selectStageUnitAnimator"));
        },
        LongFrame);
    EXPECT_EQ(GetSceneArg<SceneLobbyGameStoryArg>()->OpenStageClassId, 0);
}

}  // namespace
}  // namespace vyr
