/*
 * Walks the player into his room and gives the tests hands and eyes there. The way leads through
 * the lobby and ends once the greeting popups are closed; after that the lookups read the live
 * room and its camera turns things and cells into screen points for touches. Kept() reads the
 * server's records instead, so both sides can be compared.
 */
#include "RoomGame.h"

#include "app/Account.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/world/Camera.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/MyRoomWorld.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/screen/LobbyMyRoomUi.h"
#include "lobby/shell/LobbyManager.h"
#include "tools/Explorer.h"

namespace vyr {

void RoomGame::GoToRoom() {
    GoToLobby();
    OpenRoom();
}

void RoomGame::OpenRoom() {
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyMyRoom);
    Until([] { return IsCurrent(SceneType::LobbyMyRoom); });
    Frames(100);
    // Either popup may be missing, so the way goes on without it.
    for (const char* greeting : {"PopupHelp/closeButton", "PopupReward/okButton"}) {
        if (!IsShown(greeting)) continue;
        Until([greeting] { return CanTap(greeting); });
        Tap(greeting);
        Frames(100);
    }
}

LobbyMyRoom& RoomGame::Room() { return *MyRoomWorld::Room(); }
LobbyMyRoomUi& RoomGame::Ui() { return *Scenes::FindObject("myRoomUi")->GetComponent<LobbyMyRoomUi>(); }
// Holds only while something is being placed, since the pointer is followed unchecked.
RoomObjectNormal& RoomGame::Ghost() { return *Room().InstallTempObject; }

RoomObjectNormal* RoomGame::Find(int32_t classId) {
    for (const Ref<RoomObjectNormal>& object : Room().ObjectList()) {
        if (object->Info().ClassId == classId) return object;
    }
    return nullptr;
}

glm::vec2 RoomGame::PointOn(const Component& thing) {
    return Room().roomCamera->camera->ToScreen(thing.GetObject()->Position());
}
glm::vec2 RoomGame::PointOn(float x, float y) {
    return Room().roomCamera->camera->ToScreen(Room().mainObj->ToWorld(Room().GetWorldPosition(x, y)));
}

void RoomGame::TapAction(int index) {
    Frames(60);  // it has come in
    Tap("install/btnGrid/btnPattern" + std::to_string(index) + "/button");
    Explorer::Settle();
}

Rooms& RoomGame::Kept() const { return *server->Accounts().Get(Account::Stored().Id, server->Now())->Home; }

// The finger rests in steps of 0.05 seconds, so 0.1 gives two frames, and it moves by the given
// way only in the last short frame before it lifts. Without a way this is a plain tap.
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
