// What floats over the player's room: marks of closed rooms and what opening them takes, what objects have
// made, what those who live there say, and the ring that fills while an object is held. Each piece stays with
// its place in the room, wherever the camera looks.
#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "core/common/Collections.h"
#include "engine/Component.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class LobbyMyRoomManager;
class LobbyMyRoomUiHudObjectObj;
class LobbyMyRoomUiHudRoomObj;
class LobbyMyRoomUiHudRoomOpen;
class LobbyMyRoomUiHudRoomOpenCondition;
class LobbyMyRoomUiHudSelectObject;
class RoomBubbles;
class RoomObjectNormal;
class RoomSpace;

class LobbyMyRoomUiHudManager : public Component {
  public:
    void Init(LobbyMyRoomManager& manager);
    void InitShow();     // closes what a mark has opened
    void ShowRefresh();  // another panel shows: each has its own pieces
    void TimerRefresh();

    // ---- what the room tells ----

    void MakeMyRoomObjectHud(RoomObjectNormal& object);
    void RemoveMyRoomObjectHud(RoomObjectNormal& object);
    void SetHudScale(float scale);  // the camera comes nearer, or goes away

    void SelectObject(RoomObjectNormal& object, int touchId);  // it is held; a while later it can be moved
    void ShowRoomBubble(uint8_t roomId);                       // what opening it takes
    void ClickPrepareStateBtn(uint8_t roomId);                 // it opens sooner, or now

    void OnLateStep() override;

  private:
    glm::vec3 PlaceOf(uint8_t roomId) const;
    glm::vec3 MarkPlaceOf(uint8_t roomId) const;

    Ref<LobbyMyRoomManager> _manager;
    std::vector<Ref<LobbyMyRoomUiHudRoomObj>> _rooms;
    Dict<uint64_t, Ref<LobbyMyRoomUiHudObjectObj>> _objects{Present};  // by Seq
    bool _isShowMyRoomHud = false, _isShowMyRoomObjectHud = false;
    bool _isIgnoreZoomInit = false;  // a mark moves the camera itself
    float _hudScale = 1;

    Child<Panel> NAMED(hudPanel1);  // rooms and objects
    Child<Panel> NAMED(hudPanel2);
    Child<Panel> NAMED(hudPanel3);
    Child<LobbyMyRoomUiHudRoomOpenCondition> NAMED(roomOpenCondition, Inside(hudPanel3), StartsOff);
    Child<LobbyMyRoomUiHudRoomOpen> NAMED(roomOpen, Inside(hudPanel3), StartsOff);
    Child<LobbyMyRoomUiHudSelectObject> NAMED(selectObject, Inside(hudPanel3), StartsOff);

  public:
    Child<RoomBubbles> NAMED(bubbles, Inside(hudPanel2));  // people
};

}  // namespace vyr
