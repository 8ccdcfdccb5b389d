#include "RoomGame.h"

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

}  // namespace vyr
