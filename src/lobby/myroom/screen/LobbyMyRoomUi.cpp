/*
 * Switches between the panels around the room and passes touches and timer ticks to the one that
 * shows. Every change of panel goes through InitShowType, which turns all three off and records
 * the new type; the Show method then turns its own panel on. The recorded type decides what a
 * touch, a tick or going back does. Init must come first, since the rest works through _manager.
 */
#include "lobby/myroom/screen/LobbyMyRoomUi.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/LobbyMyRoomManager.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomTouch.h"
#include "lobby/myroom/hud/LobbyMyRoomUiHudManager.h"
#include "lobby/myroom/screen/LobbyMyRoomUiDeco.h"
#include "lobby/myroom/screen/LobbyMyRoomUiNormal.h"
#include "lobby/shell/LobbyManager.h"

COMPONENT(vyr::LobbyMyRoomUi)

namespace vyr {

void LobbyMyRoomUi::Init(LobbyMyRoomManager& manager) {
    _manager = &manager;
    normal->Init(*this);
    deco->Init(*this);
    install->Init(*this);
}

LobbyMyRoomManager& LobbyMyRoomUi::Manager() const { return *_manager; }
LobbyMyRoom& LobbyMyRoomUi::MyRoomObj() const { return _manager->MyRoomObj(); }

// ---- which panel shows ----

void LobbyMyRoomUi::InitShowType(ShowType type) {
    // Set first, because ShowSurroundings below reads it to choose the back button.
    _currentShowType = type;
    normal->Off();
    deco->Off();
    install->Off();
    _manager->myRoomUiHud->ShowRefresh();
    ShowSurroundings();
    using Check = RoomManager::TimerRefreshType;
    // With an object in hand the room's timed checks are switched off; the other types switch them
    // all on again. The refresh that follows runs under the new setting.
    MyRoomObj().SetTimerRefreshType(type == ShowType::Install ? Check::None : Check::All);
    MyRoomObj().TimerRefresh();
}

void LobbyMyRoomUi::ShowSurroundings() {
    LobbyManager& lobby = *LobbyManager::GetInstance();
    lobby.ShowContainer(_manager->ShowLobbyMenuType());
    _currentShowType == ShowType::Normal ? lobby.ShowBackBtn() : lobby.HideBackBtn();
}

void LobbyMyRoomUi::ShowNormal() {
    InitShowType(ShowType::Normal);
    normal->Show();
}
void LobbyMyRoomUi::ShowDeco(uint8_t roomId) {
    InitShowType(ShowType::Deco);
    deco->Show(roomId);
}
void LobbyMyRoomUi::ShowInstall(uint64_t seq, int32_t classId, LobbyMyRoomUiInstall::ShowType type) {
    InitShowType(ShowType::Install);
    install->Show(seq, classId, type);
}
void LobbyMyRoomUi::ShowOnlyShow() { InitShowType(ShowType::OnlyShow); }

bool LobbyMyRoomUi::GoBack() {
    switch (_currentShowType) {
        case ShowType::Deco:
        case ShowType::OnlyShow: ShowNormal(); return true;
        // The install panel decides for itself what going back means, and the step counts as
        // handled either way.
        case ShowType::Install: install->BackAction(); return true;
        default: return false;
    }
}

void LobbyMyRoomUi::TimerRefresh() {
    if (_currentShowType == ShowType::Normal) normal->TimerRefresh();
    if (_currentShowType == ShowType::Deco) deco->TimerRefresh();
    if (_currentShowType == ShowType::Install) install->TimerRefresh();
}

// ---- fingers on the room ----

// Where no buttons show, a tap brings them back, and a drag looks around.
void LobbyMyRoomUi::TouchCheck(int touchId) {
    _manager->myRoomUiHud->InitShow();
    // Ends the watch on an earlier touch, so that one finger at a time is followed.
    _coTouchCheck.Stop();
    if (_currentShowType == ShowType::OnlyShow)
        StartRoutine(_coTouchCheck, CoRoomTouch(touchId, [this] { ShowNormal(); }));
}

void LobbyMyRoomUi::PressMyRoomObject(RoomObjectNormal& object, int touchId) {
    // Nothing is selected while only the room shows, as a tap there is meant to bring the panels
    // back.
    if (_currentShowType != ShowType::OnlyShow) _manager->myRoomUiHud->SelectObject(object, touchId);
}

void LobbyMyRoomUi::ClickMyRoomObject(RoomObjectNormal& object) {
    const MyRoomObjectInstance* record = object.Obj();
    if (_currentShowType == ShowType::OnlyShow || !record) return;
    const auto* item = MyPlayer()->MyRoomInventoryList.Find(record->ClassId);
    // The order of these checks matters: a level-up with no time left is finished before anything
    // else, even if the object also has a reward to take. It goes by class id, while the reward
    // below goes by the single object's Seq.
    if (item && (*item)->GetLeftLevelUpTime(InfoManager::Now()) == 0)
        return MyRoomObj().RequestMyRoomInvenLevelUpFinish(record->ClassId);
    // Nothing saved up yet, so the tap opens the object's info instead of asking for an empty
    // reward.
    if (record->SaveCount < 1)
        return ShowInstall(record->Seq, record->ClassId, LobbyMyRoomUiInstall::ShowType::Info);
    MyRoomObj().RequestMyRoomObjectTakeReward(record->Seq,
                                              Bound(_manager.Get(), &LobbyMyRoomManager::TimerRefresh));
}

void LobbyMyRoomUi::ClickMyRoomSpace(RoomSpace& space) {
    if (_currentShowType == ShowType::Install) install->ClickMyRoomSpace(space);
    if (_currentShowType == ShowType::Deco) deco->ClickMyRoomSpace(space);
}

void LobbyMyRoomUi::MyRoomObjectMove(RoomObjectNormal& object) {
    // An object without a record has no Seq or class to move, so it is left alone.
    if (const MyRoomObjectInstance* record = object.Obj())
        ShowInstall(record->Seq, record->ClassId, LobbyMyRoomUiInstall::ShowType::Move);
}

}  // namespace vyr
