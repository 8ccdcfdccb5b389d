// The player's own room, as somebody sees it who has come far. The server's side of it is Kept().
#pragma once
#include "Game.h"
#include "server/room/Rooms.h"

namespace vyr {

class LobbyMyRoom;

class RoomGame : public GameTest {
  protected:
    void GoToRoom();
    void OpenRoom();  // from the lobby
    static LobbyMyRoom& Room();
    Rooms& Kept() const;
};

}  // namespace vyr
