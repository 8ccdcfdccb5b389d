#include "RoomGame.h"
#include "engine/input/Input.h"

#include "app/Account.h"
#include "engine/input/Finger.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/MyRoomWorld.h"
#include "lobby/shell/LobbyManager.h"

namespace vyr {

void RoomGame::GoToRoom() {
    GoToLobby();
    OpenRoom();
}

void RoomGame::OpenRoom() {
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyMyRoom);
    Until([] { return IsCurrent(SceneType::LobbyMyRoom); });
    Frames(100);
    if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
    Frames(60);
    if (IsShown("PopupReward/okButton")) Tap("PopupReward/okButton");  // what greets the player here
    Frames(100);
}

LobbyMyRoom& RoomGame::Room() { return *MyRoomWorld::Room(); }

Rooms& RoomGame::Kept() const { return *server->Accounts().Get(Account::Stored().Id, server->Now())->Home; }

void RoomGame::Touch(glm::vec2 point, float seconds, glm::vec2 way) {
    Input& input = Engine::Get<Input>();
    input.Press(0, point);
    engine->Frames(int(seconds / 0.05f), 0.05f);
    input.Move(0, point + way);
    engine->Frames(1, 0.01f);
    input.Release(0);
    engine->Frames(2, 0.01f);
}

}  // namespace vyr
