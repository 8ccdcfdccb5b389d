#include "lobby/myroom/LobbyMyRoomManager.h"

#include "core/client/QzInputManager.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/MyRoomWorld.h"
#include "lobby/shell/LobbyManager.h"

COMPONENT(vyr::LobbyMyRoomManager)

namespace vyr {

ShowLobbyContainerType LobbyMyRoomManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu;
}
std::string LobbyMyRoomManager::BackMainText() const { return LanguageManager::GetText(LanguageKey::MyRoom); }
void LobbyMyRoomManager::BackDetail() { LobbyManager::GetInstance()->LeaveLobbyScene(Type()); }

LobbyMyRoom& LobbyMyRoomManager::MyRoomObj() const { return MyRoomWorld::GetOrMake(); }

void LobbyMyRoomManager::InitDetail() {
    backTouch->Pressed.Add(this, &LobbyMyRoomManager::PressBackTouchContainer);
    MyRoomObj().SetTimerRefreshType(RoomManager::TimerRefreshType::All);
    MyRoomObj().SetStateType(RoomManager::ShowStateType::Normal);
}

void LobbyMyRoomManager::SetBaseDetail() { MyRoomObj().ObjOn(); }

void LobbyMyRoomManager::PressBackTouchContainer(TouchBox&, bool isPressed) {
    if (isPressed) MyRoomObj().TouchCheck(QzInputManager::GetTouchId());
}

}  // namespace vyr
