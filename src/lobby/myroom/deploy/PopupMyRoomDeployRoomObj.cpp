/*
 * Fills the row of one room: picture and name, seats, the bonus its residents bring, and the lock
 * cover. Set starts from the room id alone and reads the player's records afresh, so calling it
 * again brings the row up to date. Each seat becomes a DeployPlace on a small card, whose taps and
 * marks are left to the deploy popup.
 */
#include "lobby/myroom/deploy/PopupMyRoomDeployRoomObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/deploy/PopupMyRoomDeploy.h"
#include "lobby/myroom/deploy/PopupMyRoomDeployOperatorListObj.h"

COMPONENT(vyr::PopupMyRoomDeployRoomObj)

namespace vyr {

void PopupMyRoomDeployRoomObj::Set(uint8_t roomId) {
    const MyRoomInfo::RoomData& room = InfoManager::MyRoomInfo().RoomDatas.At(roomId);
    roomSprite->SetName(FormatText("room_{0}", room.ImgId));
    roomNumLabel->SetText(LanguageManager::GetTypeText(LanguageType::RoomName, roomId));
    bool isLocked = !MyPlayer()->IsOpenMyRoom(roomId);
    bonusObj->SetActive(!isLocked);
    ShowSeats(roomId);
    ShowLock(roomId, isLocked);
    // Comes after ShowSeats, which writes the bonus text inside this object; laid out earlier, it
    // would be fitted to the old text.
    LayOutAgain(*bonusObj);
}

// Those whose lease has ended say so.
void PopupMyRoomDeployRoomObj::ShowLock(uint8_t roomId, bool isLocked) {
    // This doesn't look at isLocked: a rented room that is still open gives true as well, but then
    // the cover around the sign is off.
    bool isEnded = RoomRules::IsMyRoomTypeRent(roomId) && MyPlayer()->MyRoomList.Contains(roomId);
    lockCoverObj->SetActive(isLocked);
    rentEndObj->SetActive(isEnded);
    lockSprite->SetActive(!isEnded);
    lockSprite->SetName(InfoManager::MyRoomInfo().RoomDatas.At(roomId).OpenHours > 0 ? "rental" : "lock");
}

void PopupMyRoomDeployRoomObj::ShowSeats(uint8_t roomId) {
    const auto* room = MyPlayer()->MyRoomList.Find(roomId);
    int32_t bonus = 0;
    // The number of seats is the same for each room, with or without a record. With 4 seats and 2
    // stored ids, seats 0 and 1 get their residents, while 2 and 3 carry only the room and the
    // index.
    _operatorIconObjList.Show(*seatPattern, InfoManager::MyRoomInfo().MaxUnitInOneRoom,
                              [&](int i, PopupMyRoomDeployOperatorListObj& seat) {
                                  DeployPlace place{.RoomId = roomId, .RoomIndex = uint8_t(i)};
                                  if (room && i < (*room)->SetOperatorIds.Count())
                                      place = place.With((*room)->SetOperatorTypes[i],
                                                         (*room)->SetOperatorIds[i]);
                                  const IUnit* who = DeployRules::Find(place);
                                  // Residents who can't earn add nothing, so the label may say
                                  // there is no bonus although seats are taken.
                                  if (who && RoomRules::CanEarnCoins(*who))
                                      bonus += MyRoomInstance::GetOperatorBonusCoin(*who);
                                  // Init has to precede Set because it makes the icons; on later
                                  // passes it only replaces the handler.
                                  seat.Init(Bound(_manager.Get(), &PopupMyRoomDeploy::ClickUnitIcon));
                                  seat.Set(place);
                                  // The popup judges the card by its place, so the place must be
                                  // set by now.
                                  _manager->ShowState(seat);
                              });
    bonusLabel->SetText(
        bonus > 0 ? LanguageManager::GetText(LanguageKey::BonusValuePerHour, FormatText("{0:n0}", bonus))
                  : LanguageManager::GetText(LanguageKey::BonusEmpty));
}

}  // namespace vyr
