/*
 * Fills the bubble with the hours or days and the price from the room's table entry, and hands the
 * room's id to the callback from Init when the button is clicked. Show sets that id, so it has to
 * come before the click.
 */
#include "lobby/myroom/hud/LobbyMyRoomUiHudRoomOpen.h"

#include "client/rules/RoomRules.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::LobbyMyRoomUiHudRoomOpen)

namespace vyr {

void LobbyMyRoomUiHudRoomOpen::Show(uint8_t roomId) {
    _roomId = roomId;
    On();
    const MyRoomInfo::RoomData& room = InfoManager::MyRoomInfo().RoomDatas.At(roomId);
    bool isRental = RoomRules::IsMyRoomTypeRent(roomId);
    // A rental of 72 hours reads as 3 days; the division drops what is left over, so 60 hours read
    // as 2.
    openHourLabel->SetText(isRental ? LanguageManager::GetText(LanguageKey::RentalDays, room.OpenHours / 24)
                                    : LanguageManager::GetText(LanguageKey::Hours, room.ReadyForOpenHours));
    openBtnLabel->SetText(
        LanguageManager::GetText(isRental ? LanguageKey::RoomRent : LanguageKey::RoomOpenStart));
    openPrice->Set(room.OpenPriceType, room.OpenPriceValue);
}

void LobbyMyRoomUiHudRoomOpen::ClickOpenBtn() {
    Off();
    _open(_roomId);
}

}  // namespace vyr
