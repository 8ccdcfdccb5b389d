/*
 * Runs the popup in which the player sends people to rooms and objects, by two taps or by one
 * button. Both ways end in Send, which splits the changes into seats and objects and hands them to
 * the room. _isSelecting and _selectOperator hold the first tap; a change of them has to be
 * followed by a redraw, since the marks on the icons are worked out from them in ShowState. Show
 * fills _objects before the lists, whose rows look up their entry by index.
 */
#include "lobby/myroom/deploy/PopupMyRoomDeploy.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/RoomRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/MyRoomWorld.h"
#include "lobby/myroom/deploy/PopupMyRoomDeployOperatorList.h"
#include "lobby/myroom/deploy/PopupMyRoomDeployOperatorListObj.h"
#include "lobby/myroom/deploy/PopupMyRoomDeployRoomObj.h"
#include "lobby/myroom/deploy/PopupMyRoomDeploySpecialObjectObj.h"
#include "net/packets/MyRoomPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Badge.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupMyRoomDeploy)

namespace vyr {

void PopupMyRoomDeploy::InitDetail() {
    for (const auto& [roomId, room] : InfoManager::MyRoomInfo().RoomDatas) _rooms.push_back(roomId);
    std::ranges::stable_sort(_rooms, {}, [](uint8_t roomId) {
        return InfoManager::MyRoomInfo().RoomDatas.At(roomId).DeployOrder;
    });
    tabs->SetTabs({LanguageManager::GetText(LanguageKey::Room),
                   GameTexts::GetMyRoomObjectTypeName(MyRoomObjectInfo::ObjectType::SpecialFurniture)},
                  {"kit/glyph sofa/F4B9", "kit/glyph star/F4CE"});
    tabs->Chosen.Add(this, &PopupMyRoomDeploy::ClickTab);
    roomList->dragPanel->Init<PopupMyRoomDeployRoomObj>(
        [this](int, PopupMyRoomDeployRoomObj& row) { row.Init(*this); },
        [this](int index, PopupMyRoomDeployRoomObj& row) { row.Set(_rooms[size_t(index)]); });
    objectList->dragPanel->Init<PopupMyRoomDeploySpecialObjectObj>(
        [this](int, PopupMyRoomDeploySpecialObjectObj& row) { row.Init(*this); },
        [this](int index, PopupMyRoomDeploySpecialObjectObj& row) { row.Set(*_objects[size_t(index)]); });
    operatorList->Init(*this);
    PlayerNews::Listen(this, {PlayerPart::Room, PlayerPart::Purse, PlayerPart::Units},
                       &PopupMyRoomDeploy::FollowPlayer);
}

void PopupMyRoomDeploy::ShowDetail() {
    // None makes the next call see a change. Without it a popup opened again on the room tab would
    // return early and keep its old rows.
    _currentDeployType = DeployType::None;
    UpdateDelployType(DeployType::Room);
}

void PopupMyRoomDeploy::UpdateDelployType(DeployType type) {
    // The same type again ends here, with the pick kept; a new one goes on and drops the pick.
    if (type == std::exchange(_currentDeployType, type)) return;
    _isSelecting = false;
    _selectOperator = {};
    bool isRoom = type == DeployType::Room;
    // The types start with None, so the tabs are one lower: Room is tab 0.
    tabs->Select(int(type) - 1);
    roomList->SetActive(isRoom);
    objectList->SetActive(!isRoom);
    getAllRewardButton->SetActive(!isRoom);
    autoDeployButton->GetComponent<Sprite>()->SetName(isRoom ? "kit/button:sun" : "kit/button:steel");
    LayOutAgain(*btnObj);
    Show(true);
}

// ---- what it shows ----

void PopupMyRoomDeploy::FollowPlayer() {
    // News that comes while the popup is hidden can be dropped, because ShowDetail draws
    // everything anew.
    if (IsShow() && MyPlayer()) Refresh();
}

void PopupMyRoomDeploy::Show(bool isFromStart) {
    const ClientPlayerInstance& player = *MyPlayer();
    player.RefreshMyRoomOpenState();
    int32_t coins = player.GetGoodCount(GoodType::Property, int32_t(PropertyType::MyRoomCoin), 0);
    myRoomCoinLabel->SetText(FormatText("{0:n0}", coins));
    // Rebuilt before SetCount, whose rows index into it, and on both tabs, because ShowTabAlarms
    // needs it for the dot on the object tab.
    _objects.clear();
    for (const auto& [seq, object] : player.MyRoomObjectList) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object->ClassId);
        if (info && info->CoolTimeReward) _objects.push_back(object);
    }
    if (_currentDeployType == DeployType::Room)
        roomList->SetCount(int(_rooms.size()), isFromStart);
    else
        objectList->SetCount(int(_objects.size()), isFromStart);
    operatorList->Refresh(isFromStart);
    ShowTabAlarms();
}

void PopupMyRoomDeploy::ShowTabAlarms() {
    const ClientPlayerInstance& player = *MyPlayer();
    bool isRoom = std::ranges::any_of(
        player.MyRoomList, [](const auto& entry) { return RoomRules::NeedShowAlarmMyRoom(*entry.second); });
    bool isObject = std::ranges::any_of(
        _objects, [](const auto& object) { return RoomRules::NeedShowAlarmMyRoomObject(*object); });
    Badge::On(*(*tabs)[0].GetObject()).ShowDot(isRoom);
    Badge::On(*(*tabs)[1].GetObject()).ShowDot(isObject);
}

bool PopupMyRoomDeploy::IsPickGoodAt(const MyRoomObjectInfo& info) const {
    return _isSelecting &&
           RoomRules::IsMyRoomObjectBonusUnit(info, _selectOperator.OperatorType, _selectOperator.OperatorId);
}

const MyRoomObjectInfo* PopupMyRoomDeploy::PickedObject() const {
    // A pick that is no object's has ObjectSeq 0, which finds nothing and gives null.
    const auto* object = MyPlayer()->MyRoomObjectList.Find(_selectOperator.ObjectSeq);
    return object ? InfoManager::MyRoomObjectInfos().Find((*object)->ClassId) : nullptr;
}

void PopupMyRoomDeploy::ShowState(PopupMyRoomDeployOperatorListObj& icon) const {
    const DeployPlace& place = icon.Place();
    // Entries with neither room nor person can be equal to each other, so without the last test a
    // pick of one could mark them all.
    bool isPicked = _isSelecting && _selectOperator == place && (!place.IsFree() || place.IsTaken());
    // While an object is picked, the bonus mark goes to people without a place, to show who would
    // do well there.
    const MyRoomObjectInfo* object = _isSelecting && place.IsFree() ? PickedObject() : nullptr;
    icon.ShowSelect(isPicked, !place.IsFree() && place.IsTaken());
    icon.ShowSelectAble(_isSelecting && DeployRules::CanExchange(_selectOperator, place));
    icon.ShowBonus(object &&
                   RoomRules::IsMyRoomObjectBonusUnit(*object, place.OperatorType, place.OperatorId));
}

// ---- two taps ----

void PopupMyRoomDeploy::ClickUnitIcon(PopupMyRoomDeployOperatorListObj& icon) {
    // A copy, as it is still needed after Refresh, when the icon may show another place.
    DeployPlace place = icon.Place();
    if (!_isSelecting) {
        // In a closed room there is nothing to do but to leave it.
        if (!place.IsFree() && !place.IsTaken() && !MyPlayer()->IsOpenMyRoom(place.RoomId)) return;
        _isSelecting = true;
        _selectOperator = place;
        return Refresh();
    }
    DeployPlace first = std::exchange(_selectOperator, {});
    _isSelecting = false;
    // Read before Refresh: with _isSelecting off, ShowState passes false to ShowSelectAble.
    bool isPossible = icon.IsSelectAble();
    Refresh();
    if (!isPossible) return;
    DeployRules::Places places = DeployRules::Exchange(first, place);
    if (!HasWaitingGoods(places)) Send(places);
}

// They would be lost with whoever has made them.
bool PopupMyRoomDeploy::HasWaitingGoods(const DeployRules::Places& places) const {
    // A result of true also means that the message has been shown, so the caller has just to stop.
    if (!DeployRules::IsExistObjectSaveCount(places)) return false;
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::MyRoomObjectGetRewardExist));
    return true;
}

void PopupMyRoomDeploy::Send(const DeployRules::Places& places) {
    LobbyMyRoom* room = MyRoomWorld::Room();
    if (!room || places.empty()) return;
    auto end = Bound(this, &PopupMyRoomDeploy::Refresh);
    std::vector<MyRoomSetData> seats;
    std::vector<MyRoomObjectSetData> objects;
    for (const DeployPlace& place : places) {
        if (place.ObjectSeq != 0) {
            MyRoomObjectSetData& data = objects.emplace_back();
            data.ObjectSeq = place.ObjectSeq;
            data.TargetType = place.OperatorType;
            data.TargetId = place.OperatorId;
        } else {
            MyRoomSetData& data = seats.emplace_back();
            data.RoomId = place.RoomId;
            // Seats count from 0 here but from 1 in what is sent: index 0 goes out as 1.
            data.RoomPosition = uint8_t(place.RoomIndex + 1);
            data.TargetType = place.OperatorType;
            data.TargetId = place.OperatorId;
        }
    }
    // Both are called even when one list is empty, as after a change within the rooms. A swap
    // between a seat and an object puts one entry in each.
    room->SetMyRoomOperator(seats, end);
    room->SetMyRoomObjectOperator(objects, end);
}

// ---- the buttons ----

void PopupMyRoomDeploy::ClickAutoDeployBtn() {
    // A pick refers to places that are about to change, so it is dropped first.
    _isSelecting = false;
    _selectOperator = {};
    Refresh();
    bool isRoom = _currentDeployType == DeployType::Room;
    DeployRules::Places objects;
    // The test for waiting goods needs just ObjectSeq. Every listed object is tested, because
    // FillObjects may give any of them to somebody else.
    for (const auto& object : _objects)
        objects.push_back({.RoomId = object->RoomId, .ObjectSeq = object->Seq});
    if (!isRoom && HasWaitingGoods(objects)) return;
    std::optional<DeployRules::Places> places =
        isRoom ? DeployRules::FillRooms() : DeployRules::FillObjects();
    // None means that a place found nobody rested and nothing else could be changed; an empty list
    // means that all can stay as it is. The two get different toasts, and Send is reached with at
    // least one change.
    if (!places) return FrontUiManager::ShowToast(LanguageKey::NobodyRestedMyRoomDeploy);
    if (places->empty()) return FrontUiManager::ShowToast(LanguageKey::NoNeedAutoChangeMyRoomDeploy);
    Send(*places);
}

void PopupMyRoomDeploy::ClickMyRoomTakeObjectRewardAll() {
    LobbyMyRoom* room = MyRoomWorld::Room();
    // Goods at one object are enough for the request. With no goods, or without a room, the same
    // toast appears and nothing is asked for.
    bool isWaiting = std::ranges::any_of(_objects, [](const auto& object) { return object->SaveCount > 0; });
    if (!isWaiting || !room) return FrontUiManager::ShowToast(LanguageKey::NotExistGetReward);
    room->RequestMyRoomObjectTakeReward(0, Bound(this, &PopupMyRoomDeploy::Refresh));
}

}  // namespace vyr
