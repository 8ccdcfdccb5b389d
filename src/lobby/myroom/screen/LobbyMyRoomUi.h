// The panels around the player's room, one at a time: at rest, while decorating, with one object in hand, or
// none, to look at the room alone.
//
//   ui->ShowDeco(roomId);
//   ui->ShowInstall(object.Seq(), classId, LobbyMyRoomUiInstall::ShowType::Info);
#pragma once
#include "engine/Component.h"
#include "lobby/myroom/screen/LobbyMyRoomUiInstall.h"

namespace vyr {

class LobbyMyRoom;
class LobbyMyRoomManager;
class LobbyMyRoomUiDeco;
class LobbyMyRoomUiNormal;
class RoomObjectNormal;
class RoomSpace;

class LobbyMyRoomUi : public Component {
  public:
    CLASS_ENUM(ShowType, int32_t, None, Normal, Deco, Install, OnlyShow)

    void Init(LobbyMyRoomManager& manager);
    LobbyMyRoomManager& Manager() const;
    LobbyMyRoom& MyRoomObj() const;
    ShowType CurrentShowType() const { return _currentShowType; }

    void ShowNormal();
    void ShowDeco(uint8_t roomId);
    void ShowInstall(uint64_t seq, int32_t classId, LobbyMyRoomUiInstall::ShowType type);
    void ShowOnlyShow();
    void ShowSurroundings();  // what of the lobby stands around the panel that shows
    bool GoBack();            // false: there is nothing to go back to but another screen
    void TimerRefresh();

    // ---- fingers on the room ----

    void TouchCheck(int touchId);
    void PressMyRoomObject(RoomObjectNormal& object, int touchId);
    void ClickMyRoomObject(RoomObjectNormal& object);
    void ClickMyRoomSpace(RoomSpace& space);
    void MyRoomObjectMove(RoomObjectNormal& object);

    Child<LobbyMyRoomUiNormal> NAMED(normal);
    Child<LobbyMyRoomUiDeco> NAMED(deco);
    Child<LobbyMyRoomUiInstall> NAMED(install);

  private:
    void InitShowType(ShowType type);

    Ref<LobbyMyRoomManager> _manager;
    ShowType _currentShowType{};
    RoutineHandle _coTouchCheck;
};

}  // namespace vyr
