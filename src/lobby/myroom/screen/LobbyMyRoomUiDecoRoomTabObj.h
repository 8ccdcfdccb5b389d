// The tab of a room. An open one can be entered; any other tells what it waits for.
#pragma once
#include "data/records/MyRoomInstances.h"
#include "ui/pieces/PickButton.h"

namespace engine {
class Widget;
}

namespace vyr {

class LobbyMyRoomUiDecoRoomTabObj : public PickButton {
  public:
    void Init(uint8_t roomId, std::function<void(uint8_t)> clickAction);
    uint8_t RoomId() const { return _roomId; }
    void RefreshTab(uint8_t selectRoomId);
    void ClickSelf() override;

  private:
    const MyRoomInfo::RoomData& RoomData() const;
    MyRoomInstance::OpenState RoomState() const;
    bool IsRentable() const;
    void ShowRemainTime();

    uint8_t _roomId = 0;
    std::function<void(uint8_t)> _clickAction;

    Child<Widget> NAMED(remainTimeObj);  // of a lease
    Child<Label> NAMED(remainTimeLabel, Inside(remainTimeObj));
};

}  // namespace vyr
