// The bubble below the mark of a room that can be opened or rented: how long it takes or lasts, and the
// price.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class Price;

class LobbyMyRoomUiHudRoomOpen : public Component {
  public:
    void Init(std::function<void(uint8_t roomId)> open) { _open = std::move(open); }
    void Show(uint8_t roomId);
    uint8_t RoomId() const { return _roomId; }

  private:
    void ClickOpenBtn();

    uint8_t _roomId = 0;
    std::function<void(uint8_t)> _open;

    Child<Label> NAMED(openHourLabel);
    Child<Price> NAMED(openPrice);
    Click NAMED(openBtn, &LobbyMyRoomUiHudRoomOpen::ClickOpenBtn);
    Child<Label> NAMED(openBtnLabel, Inside(openBtn));
};

}  // namespace vyr
