/*
 * Draws the tab of one room and answers a tap on it. What it shows comes from the player's record
 * of the room, joined with the table data for the same id, and is read again at each refresh, so
 * the tab keeps no copy of the state. Init has to set the id and the action before the tab is
 * refreshed or tapped.
 */
#include "lobby/myroom/screen/LobbyMyRoomUiDecoRoomTabObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyMyRoomUiDecoRoomTabObj)

namespace vyr {

using RoomTabState = MyRoomInstance::OpenState;

void LobbyMyRoomUiDecoRoomTabObj::Init(uint8_t roomId, std::function<void(uint8_t)> clickAction) {
    _roomId = roomId;
    _clickAction = std::move(clickAction);
}

const MyRoomInfo::RoomData& LobbyMyRoomUiDecoRoomTabObj::RoomData() const {
    return InfoManager::MyRoomInfo().RoomDatas.At(_roomId);
}

// A room the player has no record of counts as Close, so callers needn't check for a missing one.
MyRoomInstance::OpenState LobbyMyRoomUiDecoRoomTabObj::RoomState() const {
    const auto* room = MyPlayer()->MyRoomList.Find(_roomId);
    return room ? (*room)->State.Get() : RoomTabState::Close;
}

// Three things must hold: the room is of the rented kind, the player may open it, and they own
// enough of the good that pays for it. With a price of 100, owning 100 is enough and 99 is not.
bool LobbyMyRoomUiDecoRoomTabObj::IsRentable() const {
    const ClientPlayerInstance& player = *MyPlayer();
    int32_t price = int32_t(RoomData().OpenPriceType);
    return RoomRules::IsMyRoomTypeRent(_roomId) && player.IsMyRoomOpenAble(_roomId) &&
           player.GetGoodCount(GoodType::Property, price, 0) >= RoomData().OpenPriceValue;
}

void LobbyMyRoomUiDecoRoomTabObj::RefreshTab(uint8_t selectRoomId) {
    bool isOpen = RoomState() == RoomTabState::Open;
    const char* sign = isOpen ? "" : (IsRentable() ? "kit/icon clock/F150" : "kit/icon lock/F33E");
    Set(LanguageManager::GetTypeText(LanguageManager::LanguageType::RoomName, _roomId), sign);
    SetLocked(!isOpen);
    // A room that isn't open never looks selected, even when its id is the one asked for.
    SetSelected(isOpen && selectRoomId == _roomId);
    remainTimeObj->SetActive(isOpen && RoomData().OpenHours >= 1);
    if (remainTimeObj->IsActive()) ShowRemainTime();
}

void LobbyMyRoomUiDecoRoomTabObj::ShowRemainTime() {
    // At needs a record in the list. RefreshTab gets here only for an open room, and RoomState
    // reports Open only when it has found that record.
    DateTime end = MyPlayer()->MyRoomList.At(_roomId)->GetExpireDate();
    remainTimeLabel->SetText(TimeTexts::GetRemainTimeString(end - InfoManager::Now()));
}

void LobbyMyRoomUiDecoRoomTabObj::ClickSelf() {
    RoomTabState state = RoomState();
    if (state == RoomTabState::Open) return _clickAction(_roomId);
    if (state == RoomTabState::Prepare) return FrontUiManager::ShowToast(LanguageKey::MyRoomPrepareRoom);
    // The toasts go from the firmest obstacle to the mildest: a room the player can't open yet
    // says so, and only one they could open tells whether it waits for a lease or for opening.
    if (!MyPlayer()->IsMyRoomOpenAble(_roomId))
        return FrontUiManager::ShowToast(LanguageKey::MyRoomNotOpenRoom);
    FrontUiManager::ShowToast(RoomRules::IsMyRoomTypeRent(_roomId) ? LanguageKey::MyRoomCloseRoom
                                                                   : LanguageKey::MyRoomCloseRoomNeedOpen);
}

}  // namespace vyr
