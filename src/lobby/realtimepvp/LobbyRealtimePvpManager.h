// Matches in real time: the season's tier or league, the boxes that were won, and the ways into a match.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Sprite;
}

namespace vyr {

class LobbyRealtimePvpFriendship;
class LobbyRealtimePvpMain;

// One lobby scene with two views, of which one is shown at a time. The base class asks the
// overrides below for the menu, texts and help.
class LobbyRealtimePvpManager : public LobbyScene {
  public:
    CLASS_ENUM(SceneState, int32_t, Main, Friendship)

    SceneType Type() const override { return SceneType::LobbyRealtimePvp; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::Bottom; }
    bool IsHideBottomMenu() const override { return true; }
    bool IsLockTimeLineEnd() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "REAL-TIME PVP"; }
    HelpType GetHelpType() const override { return HelpType::RealPvP; }
    bool HasGround() const override { return true; }
    void InitDetail() override;
    void BackDetail() override;

    // Sets the state, the ground and both views together, so they cannot disagree. Use it instead
    // of switching a view directly.
    void UpdateSceneState(SceneState state);

  private:
    // Written only by UpdateSceneState and read by BackDetail to choose the way back.
    SceneState _currentSceneState{};

    Child<Sprite> NAMED(groundSprite, Inside(rootObj));
    Child<LobbyRealtimePvpMain> NAMED(realtimePvpMain, Inside(rootObj));
    // Starts off and is turned on only by the Friendship state.
    Child<LobbyRealtimePvpFriendship> NAMED(realtimePvpFriendship, Inside(rootObj), StartsOff);
};

}  // namespace vyr
