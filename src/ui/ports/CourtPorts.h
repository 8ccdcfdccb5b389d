// What lies behind the lobby's screens: the match that goes on behind the home screen, and the player's room.
#pragma once
#include "ui/ports/Port.h"

namespace vyr {

class HomeCourtPort : public Port<HomeCourtPort> {
  public:
    virtual void LobbyHomeBattleShow(bool isShown) {}
    virtual void LobbyHomeBattleDestroySelf() {}
    virtual void ShowBackdrop(bool isShown) {}  // of the home screen, if it is open
};

class MyRoomPort : public Port<MyRoomPort> {
  public:
    virtual void LobbyMyRoomObjShow(bool isShown) {}
    virtual void LobbyMyRoomObjDestroySelf() {}
    virtual void Reload() {}  // after a lost connection
};

}  // namespace vyr
