// The screen of the player's own room. It ties three things together: the room itself (LobbyMyRoom), what
// floats over it (hud/LobbyMyRoomUiHudManager.h) and the panels around it (screen/LobbyMyRoomUi.h). Once a
// second it shows what time has changed.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Panel;
class TouchBox;
}  // namespace engine

namespace vyr {

class LobbyMyRoom;
class LobbyMyRoomUi;
class LobbyMyRoomUiHudManager;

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
    void AfterHelpPopupCheck() override;
    void OnStep() override;

    LobbyMyRoom& MyRoomObj() const;
    bool HasRoom() const;  // it goes first when the player leaves the lobby
    void TimerRefresh();

  private:
    void WireRoom();
    Routine CoTimerRefresh();
    void PressBackTouchContainer(TouchBox& box, bool isPressed);

    Ref<LobbyMyRoom> _room;

    Child<Panel> NAMED(worldPanel, Inside(rootObj));  // below all else
    Child<TouchBox> NAMED(backTouch, Inside(worldPanel));

  public:
    Child<LobbyMyRoomUiHudManager> NAMED(myRoomUiHud, Inside(rootObj));
    Child<LobbyMyRoomUi> NAMED(myRoomUi, Inside(rootObj));
};

}  // namespace vyr
