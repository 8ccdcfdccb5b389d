// The player's own room, as somebody sees it who has come far. The server's side of it is Kept().
#pragma once
#include "Game.h"
#include "server/room/Rooms.h"

namespace vyr {

class LobbyMyRoom;
class LobbyMyRoomUi;
class RoomObjectNormal;

class RoomGame : public GameTest {
  protected:
    void GoToRoom();
    void OpenRoom();  // from the lobby
    void Touch(glm::vec2 point, float seconds, glm::vec2 way = {});  // of the screen
    static LobbyMyRoom& Room();
    static LobbyMyRoomUi& Ui();
    static RoomObjectNormal& Ghost();               // what is being placed
    static RoomObjectNormal* Find(int32_t classId);  // the first one of its kind, or none
    static glm::vec2 PointOn(const Component& thing);
    static glm::vec2 PointOn(float x, float y);  // a cell
    void TapAction(int index);                   // one of those below an object, from the left
    Rooms& Kept() const;
};

}  // namespace vyr
