// The bubble below the mark of a locked room: what has to be done first, and what of it is done.
#pragma once
#include "data/tables/MyRoomInfo.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class LobbyMyRoomUiHudRoomOpenConditionObj : public Component {
  public:
    void Set(const MyRoomInfo::RoomOpenCondition& condition);

  private:
    Child<Sprite> NAMED(checkSprite);
    Child<Label> NAMED(textLabel);
};

class LobbyMyRoomUiHudRoomOpenCondition : public Component {
  public:
    void Show(uint8_t roomId);
    uint8_t RoomId() const { return _roomId; }

  private:
    uint8_t _roomId = 0;
    Rows<LobbyMyRoomUiHudRoomOpenConditionObj> _rows;

    Child<Widget> NAMED(bgSprite);
    Template<LobbyMyRoomUiHudRoomOpenConditionObj> NAMED(rowPattern, Inside(bgSprite));
};

}  // namespace vyr
