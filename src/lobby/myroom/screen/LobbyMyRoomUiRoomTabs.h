// The rooms as a row of tabs.
//
//   roomTabs->Init(Bound(this, &LobbyMyRoomUiDeco::EnterRoom));  // only open ones are entered
//   roomTabs->Refresh(room.CameraFocusRoomId());                 // each second: leases end
//   roomTabs->Press(space.RoomId());                             // as a tap on its tab
#pragma once
#include <functional>
#include <vector>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyMyRoomUiDecoRoomTabObj;

class LobbyMyRoomUiRoomTabs : public Component {
  public:
    void Init(const std::function<void(uint8_t)>& clickAction);
    void Refresh(uint8_t selectRoomId);
    void Press(uint8_t roomId);

  private:
    std::vector<Ref<LobbyMyRoomUiDecoRoomTabObj>> _tabs;
    Template<LobbyMyRoomUiDecoRoomTabObj> NAMED(tabPattern);
};

}  // namespace vyr
