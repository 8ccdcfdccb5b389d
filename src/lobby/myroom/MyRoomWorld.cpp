/*
 * Holds at most one room, made and initialised when GetOrMake is first called and made anew after
 * LobbyMyRoomObjDestroySelf. While there is none, showing, hiding and reloading do nothing.
 */
#include "lobby/myroom/MyRoomWorld.h"

#include "lobby/myroom/LobbyMyRoom.h"

namespace vyr {

MyRoomWorld::MyRoomWorld() { Open(); }

LobbyMyRoom& MyRoomWorld::GetOrMake() {
    Ref<LobbyMyRoom>& room = Engine::Get<MyRoomWorld>()._room;
    if (!room) {
        room = LobbyMyRoom::MakeNew();
        room->Init();
    }
    return *room;
}

void MyRoomWorld::LobbyMyRoomObjShow(bool isShown) {
    if (_room) isShown ? _room->ObjOn() : _room->ObjOff();
}

void MyRoomWorld::LobbyMyRoomObjDestroySelf() {
    if (_room) _room->DestroySelf();
    _room = nullptr;
}

void MyRoomWorld::Reload() {
    if (_room) _room->SetPlayer();
}

}  // namespace vyr
