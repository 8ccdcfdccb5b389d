// A room with its seats, and what those who live there earn.
#pragma once
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class PopupMyRoomDeploy;
class PopupMyRoomDeployOperatorListObj;

class PopupMyRoomDeployRoomObj : public Component {
  public:
    // Must run before Set, because the seats reach for the popup as soon as they are filled.
    void Init(PopupMyRoomDeploy& manager) { _manager = &manager; }
    void Set(uint8_t roomId);

  private:
    void ShowLock(uint8_t roomId, bool isLocked);
    // Also adds up the bonus, since it looks up each resident anyway.
    void ShowSeats(uint8_t roomId);

    Ref<PopupMyRoomDeploy> _manager;
    // Made from seatPattern, one card for each seat a room can have.
    Rows<PopupMyRoomDeployOperatorListObj> _operatorIconObjList;

    Child<Sprite> NAMED(roomSprite);
    Child<Label> NAMED(roomNumLabel);
    Child<Object> NAMED(bonusObj);
    // Written for locked rooms too, where bonusObj around it is off.
    Child<Label> NAMED(bonusLabel, Inside(bonusObj));
    Child<Grid> NAMED(setUnitGrid);
    Template<PopupMyRoomDeployOperatorListObj> NAMED(seatPattern, Inside(setUnitGrid));
    // Holds both signs below, so turning it off hides them whatever their own state.
    Child<Object> NAMED(lockCoverObj);
    Child<Sprite> NAMED(lockSprite, Inside(lockCoverObj));
    Child<Object> NAMED(rentEndObj, Inside(lockCoverObj));
};

}  // namespace vyr
