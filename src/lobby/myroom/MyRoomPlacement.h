// Placing things in the player's own room: what is placed follows the finger, over a grid of cells that tells
// where it fits.
//
//   room->SetCameraFocusByRoom(1, 0);
//   room->ShowInstallTempObject(classId);                             // a new piece, in the room's middle
//   room->SetStateType(RoomManager::ShowStateType::Install);          // now it can be dragged
//   room->InstallTempObject->SetFlip(true);  room->RefreshInstallTempObject();
//   if (room->IsMyRoomObjectMakeAble()) room->MyRoomObjectInstall(end);
//
// Floors, walls and backgrounds are tried on as a whole: they have no cells, and can't be dragged.
#pragma once
#include "lobby/myroom/RoomManager.h"

namespace vyr {

class LobbyMyRoomCellBase;

class MyRoomPlacement : public RoomManager {
  public:
    void ShowInstallTempObject(const MyRoomObjectInstance& record);  // one that stands there is moved
    void ShowInstallTempObject(int32_t objectClassId);
    void ShowInitInstallTempObject();  // puts it into the middle of the room that has the focus
    void RefreshInstallTempObject();   // after it was turned, or all else was
    void HideInstallTempObject();

    // ---- may it stand there? ----

    bool IsMyRoomObjectMakeArea() const;   // it lies on nothing, and within the room
    bool IsMyRoomObjectMakeLimit() const;  // true: the room holds no more of its kind
    bool IsNotOpenRoom(uint8_t roomId) const;
    bool IsMyRoomObjectMakeAble() const;
    Vec2 GetMyRoomObjectPos(const RoomObjectNormal& object) const;  // the cell below its present place

    // All objects, or only what is placed. Those that are moved (ShowType::Except) may stay as they are.
    void SetShowAllObject(bool isShow, bool isIgnoreExcept);
    bool IsShowAllObject() const { return _isShowAllObject; }

    // Told true when a drag begins, false when it ends, however that comes.
    void SetObjectMoveAction(std::function<void(bool)> action) { _objectMoveAction = std::move(action); }

  protected:
    void SetStateTypeDetail() override;
    bool IsDraggable(
        const RoomObjectNormal& object) const;  // what is being placed, unless it is a floor or wall
    Routine CoDrag(int touchId);

  private:
    void PrepareInstallTempObject();
    void LiftInstallTempObject();  // over all else
    void MoveInstallTempObject(glm::vec3 place);
    void PutOnWall(const QzRect& room);
    void PutOnFloor(const QzRect& room);
    void Blink(bool isMakeAble);

    void MakeCells();
    void HideCells();
    void LayCells(const RoomSpace& space);
    void LayWallCell(const QzRect& room, int32_t along, int32_t step, bool isLeftWall);
    Routine CoUpdateInstall();

    Child<Object> NAMED(cellObj, Inside(mainObj));
    std::vector<Ref<LobbyMyRoomCellBase>> _floorCellList, _wallCellList, _showCellList;
    std::function<void(bool)> _objectMoveAction;
    RoutineHandle _coUpdateInstall;
    bool _isShowAllObject = true;
    bool _isMyRoomObjectInstallFirstCheck = false;  // the next check must colour it
    bool _isMyRoomObjectInstallExMakeAble = false;  // as it is coloured now
    bool _isMyRoomObjectInstallAble = false;        // it lies on nothing
    bool _isMyRoomObjectInstallOutSpace = false;
};

}  // namespace vyr
