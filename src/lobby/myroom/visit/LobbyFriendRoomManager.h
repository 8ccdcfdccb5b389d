// The screen of another player's room: whose it is, how many like it, and the ways to the next one.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Panel;
class TouchBox;
}  // namespace engine

namespace vyr {

class LobbyFriendRoom;
class LobbyFriendRoomUi;
class RoomBubbles;

class LobbyFriendRoomManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyFriendRoom; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsLockTimeLineEnd() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "FRIEND'S ROOM"; }
    PropertyType GetShowEtcPropertyType() const override { return PropertyType::MyRoomCoin; }
    bool HasWorldBehind() const override { return true; }
    void BackDetail() override;
    void InitDetail() override;
    void SetBaseDetail() override;
    void DailyReset() override;
    void OnStep() override;

  private:
    void LetThemTalk();
    Routine CoTimerRefresh();
    void PressBackTouchContainer(TouchBox& box, bool isPressed);

    Child<LobbyFriendRoom> NAMED(friendRoomObj, Inside(rootObj));
    Child<Panel> NAMED(worldPanel, Inside(rootObj));  // below all else
    Child<TouchBox> NAMED(backTouch, Inside(worldPanel));
    Child<Panel> NAMED(hudPanel, Inside(rootObj));
    Child<RoomBubbles> NAMED(bubbles, Inside(hudPanel));
    Child<LobbyFriendRoomUi> NAMED(friendRoomUi, Inside(rootObj));
};

}  // namespace vyr
