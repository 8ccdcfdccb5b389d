/*
 * Runs the screen of another player's room. InitDetail takes the answer from the scene argument,
 * fills the room, sets up the panel over it, then the bubbles, and starts a refresh that repeats
 * each second. A press goes to both the panel and the room. The panel holds whether the buttons
 * are hidden, and the scene asks it for that when it chooses the lobby containers and handles the
 * way back.
 */
#include "lobby/myroom/visit/LobbyFriendRoomManager.h"

#include "app/SignManager.h"
#include "client/scenes/SceneArgs.h"
#include "core/client/QzInputManager.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/hud/RoomBubbles.h"
#include "lobby/myroom/visit/LobbyFriendRoom.h"
#include "lobby/myroom/visit/LobbyFriendRoomUi.h"
#include "net/web/MyRoomMessages.h"

COMPONENT(vyr::LobbyFriendRoomManager)

namespace vyr {

ShowLobbyContainerType LobbyFriendRoomManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return friendRoomUi->IsOnlyShow() ? None : Property | Menu;
}
std::string LobbyFriendRoomManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::FriendRoom);
}
void LobbyFriendRoomManager::BackDetail() {
    // With the buttons hidden, the first step back only shows them again; the next one leaves the
    // room.
    friendRoomUi->IsOnlyShow() ? friendRoomUi->ShowNormal() : LobbyScene::BackDetail();
}

void LobbyFriendRoomManager::InitDetail() {
    backTouch->Pressed.Add(this, &LobbyFriendRoomManager::PressBackTouchContainer);
    const auto* arg = GetSceneArg<SceneLobbyFriendRoomArg>();
    // An empty answer takes the place of a missing one, so nothing below has to check for null.
    // The panel then finds no owner and shows the room as closed.
    auto room = arg && arg->FriendRoomData ? arg->FriendRoomData
                                           : std::make_shared<const WebResponseMyRoomGetFriendInfo>();
    friendRoomObj->SetRecords(*room);
    friendRoomObj->Init();
    friendRoomObj->SetStateType(RoomManager::ShowStateType::Normal);
    friendRoomObj->SetTimerRefreshType(RoomManager::TimerRefreshType::All);
    friendRoomUi->Init(*this, room);
    LetThemTalk();
    StartRoutine(CoTimerRefresh());
}

void LobbyFriendRoomManager::LetThemTalk() {
    RoomCamera& camera = *friendRoomObj->roomCamera;
    bubbles->Init(*friendRoomObj);
    // The present zoom is set by hand once; later changes reach the bubbles through the camera's
    // action.
    bubbles->SetScale(camera.GetCameraScaleRate());
    camera.SetCameraScaleAction(Bound(bubbles.Get(), &RoomBubbles::SetScale));
    friendRoomObj->GreetVisitor();
}

void LobbyFriendRoomManager::SetBaseDetail() { friendRoomUi->ShowSurroundings(); }
void LobbyFriendRoomManager::DailyReset() { friendRoomUi->RefreshLikeBtn(); }

Routine LobbyFriendRoomManager::CoTimerRefresh() {
    while (true) {
        // Waiting inside the loop pauses the refresh whenever the login is not complete, and lets
        // it go on afterwards.
        co_await Until(SignManager::IsLoginComplete);
        friendRoomObj->TimerRefresh();
        co_await Seconds(1);
    }
}

void LobbyFriendRoomManager::PressBackTouchContainer(TouchBox&, bool isPressed) {
    if (!isPressed) return;
    int touchId = QzInputManager::GetTouchId();
    friendRoomUi->TouchCheck(touchId);
    friendRoomObj->TouchCheck(touchId);
}

void LobbyFriendRoomManager::OnStep() { friendRoomObj->roomCamera->Zoom(WheelSpread()); }

}  // namespace vyr
