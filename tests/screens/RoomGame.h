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
    void Touch(glm::vec2 point, float seconds, glm::vec2 way = {});  // of the screen
    static LobbyMyRoom& Room();
    Rooms& Kept() const;
};

}  // namespace vyr
