/*
 * Brings the room, the pieces that float over it and the panels together for one screen, and
 * drives them once a second. InitDetail fixes the order: the room is fetched, panels and hud get
 * their Init, and then WireRoom hands their methods to the room as its actions. From there touches
 * go from the back box into the room, which calls those actions, while CoTimerRefresh moves the
 * player's records on and lets all three show them. The room can go before this screen does, so
 * what runs over time asks for _room first.
 */
#include "lobby/myroom/LobbyMyRoomManager.h"

#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "core/client/QzInputManager.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/MyRoomWorld.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/hud/LobbyMyRoomUiHudManager.h"
#include "lobby/myroom/hud/RoomBubbles.h"
#include "lobby/myroom/screen/LobbyMyRoomUi.h"
#include "lobby/myroom/screen/LobbyMyRoomUiInstall.h"
#include "lobby/myroom/screen/LobbyMyRoomUiNormal.h"
#include "net/packets/MyRoomPackets.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyMyRoomManager)

namespace vyr {

ShowLobbyContainerType LobbyMyRoomManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return myRoomUi->CurrentShowType() == LobbyMyRoomUi::ShowType::Normal ? Property | Menu : None;
}
std::string LobbyMyRoomManager::BackMainText() const { return LanguageManager::GetText(LanguageKey::MyRoom); }
void LobbyMyRoomManager::BackDetail() {
    // The panels may take the step back themselves; the scene handles it when GoBack says no.
    if (!myRoomUi->GoBack()) LobbyScene::BackDetail();
}

LobbyMyRoom& LobbyMyRoomManager::MyRoomObj() const { return *_room; }
bool LobbyMyRoomManager::HasRoom() const { return _room != nullptr; }

// ---- set-up ----

void LobbyMyRoomManager::InitDetail() {
    backTouch->Pressed.Add(this, &LobbyMyRoomManager::PressBackTouchContainer);
    _room = &MyRoomWorld::GetOrMake();
    myRoomUi->Init(*this);
    myRoomUiHud->Init(*this);
    MyRoomObj().ObjOn();
    WireRoom();
    myRoomUi->ShowNormal();
    StartRoutine(CoTimerRefresh());
}

// The room may be older than this screen: what stands there already gets its pieces now.
void LobbyMyRoomManager::WireRoom() {
    using Hud = LobbyMyRoomUiHudManager;
    LobbyMyRoom& room = MyRoomObj();
    Hud* hud = myRoomUiHud;
    LobbyMyRoomUi* ui = myRoomUi;
    room.SetObjectMakeAction(Bound(hud, &Hud::MakeMyRoomObjectHud));
    room.SetObjectRemoveAction(Bound(hud, &Hud::RemoveMyRoomObjectHud));
    room.SetObjectChangeAction(Bound(hud, &Hud::TimerRefresh));
    hud->bubbles->Init(room);
    room.roomCamera->SetCameraScaleAction(Bound(hud, &Hud::SetHudScale));
    room.SetObjectPressAction(Bound(ui, &LobbyMyRoomUi::PressMyRoomObject));
    room.SetObjectClickAction(Bound(ui, &LobbyMyRoomUi::ClickMyRoomObject));
    room.SetSpaceClickAction(Bound(ui, &LobbyMyRoomUi::ClickMyRoomSpace));
    room.SetObjectMoveAction(Bound(ui->install.Get(), &LobbyMyRoomUiInstall::MoveObject));
    room.SetDeployRefreshAction(Bound(ui->normal.Get(), &LobbyMyRoomUiNormal::RefreshAlarmSprite));
    for (const Ref<RoomObjectNormal>& object : room.ObjectList()) hud->MakeMyRoomObjectHud(*object);
    // The room's camera can keep a zoom from an earlier visit, so the pieces made just now take
    // its present scale without waiting for the next change.
    hud->SetHudScale(room.roomCamera->GetCameraScaleRate());
}

void LobbyMyRoomManager::SetBaseDetail() {
    MyRoomObj().ObjOn();
    myRoomUi->ShowSurroundings();
}

// ---- what the player finds at the first visit ----

void LobbyMyRoomManager::AfterHelpPopupCheck() {
    const auto& property = MyPlayer()->MyRoomProperty;
    // Nothing is asked for while the player has no property record yet.
    if (property && !property->FirstReward)
        Ask(this, RequestMyRoomTakeFirstReward(),
            [](const Gains& gains) { FrontUiManager::ShowCommonReward(gains); });
}

// ---- time ----

Routine LobbyMyRoomManager::CoTimerRefresh() {
    while (true) {
        co_await Until(SignManager::IsLoginComplete);
        if (!_room) co_return;
        TimerRefresh();
        MyPlayer()->KeepObjectsUpToDate(Bound(this, &LobbyMyRoomManager::TimerRefresh));
        co_await Seconds(1);
    }
}

void LobbyMyRoomManager::TimerRefresh() {
    // Checked again although the routine has done so: this is also the action given to
    // KeepObjectsUpToDate, which may come when the room has gone.
    if (!_room) return;
    // Goes first, so that the three below show a change of the open state in this same round and
    // not a second later.
    MyPlayer()->RefreshMyRoomOpenState();
    myRoomUi->TimerRefresh();
    myRoomUiHud->TimerRefresh();
    MyRoomObj().TimerRefresh();
}

// ---- touches ----

void LobbyMyRoomManager::PressBackTouchContainer(TouchBox&, bool isPressed) {
    // The release is ignored: a hold or a drag follows the finger by its touch id from here on.
    if (!isPressed) return;
    int touchId = QzInputManager::GetTouchId();
    MyRoomObj().TouchCheck(touchId);  // first: a tap that brings the buttons back touches nothing else
    myRoomUi->TouchCheck(touchId);
}

void LobbyMyRoomManager::OnStep() {
    if (_room) _room->roomCamera->Zoom(WheelSpread());
}

}  // namespace vyr
