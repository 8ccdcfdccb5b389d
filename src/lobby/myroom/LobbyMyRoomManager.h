// The screen of the player's own room.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Panel;
class TouchBox;
}  // namespace engine

namespace vyr {

class LobbyMyRoom;

class LobbyMyRoomManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyMyRoom; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsLockTimeLineEnd() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "MY ROOM"; }
    PropertyType GetShowEtcPropertyType() const override { return PropertyType::MyRoomCoin; }
    HelpType GetHelpType() const override { return HelpType::MyRoom; }
    bool HasWorldBehind() const override { return true; }
    void BackDetail() override;
    void InitDetail() override;
    void SetBaseDetail() override;

    LobbyMyRoom& MyRoomObj() const;

  private:
    void PressBackTouchContainer(TouchBox& box, bool isPressed);

    Child<Panel> NAMED(worldPanel, Inside(rootObj));  // below all else
    Child<TouchBox> NAMED(backTouch, Inside(worldPanel));
};

}  // namespace vyr
