// The mark of a room that is closed or being prepared: how it opens, or when.
#pragma once
#include "data/records/MyRoomInstances.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class LobbyMyRoomUiHudManager;

class LobbyMyRoomUiHudRoomObj : public Component {
  public:
    void Init(LobbyMyRoomUiHudManager& manager, uint8_t roomId);
    uint8_t RoomId() const { return _roomId; }
    void Refresh();

  private:
    void ShowPrepare(const MyRoomInstance& room);
    void ClickStateIcon();
    void ClickPrepareStateBtn();

    Ref<LobbyMyRoomUiHudManager> _manager;
    uint8_t _roomId = 0;

    Click NAMED(stateIconObj, &LobbyMyRoomUiHudRoomObj::ClickStateIcon);
    Child<Sprite> NAMED(stateIconSprite, Inside(stateIconObj));
    Click NAMED(prepareStateObj, &LobbyMyRoomUiHudRoomObj::ClickPrepareStateBtn);
    Child<Label> NAMED(prepareStateLabel, Inside(prepareStateObj));
    Child<Sprite> NAMED(prepareStateBtnSprite, Inside(prepareStateObj));
};

}  // namespace vyr
