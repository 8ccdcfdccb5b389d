// What the buttons of the panel do, and where the screen goes afterwards.
#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/StoreInfo.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/objects/PopupMyRoomObjectBuy.h"
#include "lobby/myroom/objects/PopupMyRoomObjectBuyConfirm.h"
#include "lobby/myroom/objects/PopupMyRoomObjectInfo.h"
#include "lobby/myroom/objects/PopupMyRoomObjectInventory.h"
#include "lobby/myroom/objects/PopupMyRoomObjectLevelUp.h"
#include "lobby/myroom/screen/LobbyMyRoomUi.h"
#include "lobby/myroom/screen/LobbyMyRoomUiDeco.h"
#include "lobby/myroom/screen/LobbyMyRoomUiInstall.h"
#include "lobby/myroom/screen/LobbyMyRoomUiNormal.h"
#include "lobby/store/StorePurchase.h"
#include "net/packets/StorePackets.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

// Most cases work on the object in hand. Move instead sends the same seq and class through the
// manager, so the panel opens anew as a move of the object that Info showed.
void LobbyMyRoomUiInstall::ClickBtn(BtnType type) {
    switch (type) {
        case BtnType::Cancel: return BackAction();
        case BtnType::Flip: return FlipObject();
        case BtnType::Install: return Install();
        case BtnType::BuyInventory: return BuyOne();
        case BtnType::BuyInstall: return BuyInstall();
        case BtnType::Move: return _manager->ShowInstall(_seq, _classId, ShowType::Move);
        case BtnType::Info: return PopupManager::Show<PopupMyRoomObjectInfo>({.objectClassId = _classId});
        case BtnType::LevelUp: return ShowLevelUp();
        case BtnType::Inventory: return StoreObject();
    }
}

// The list from which the object came opens again where it was.
template <class Popup>
static MyRoomObjectTabType TabOf() {
    // If there is no such popup, no tab is known and the list opens with All.
    const Popup* popup = PopupManager::GetPopup<Popup>();
    return popup ? popup->CurrentTabType() : MyRoomObjectTabType::All;
}

// Besides being the Cancel button, this is the last step after a move, a removal and a level-up,
// so it must work from each show type. The temp object is hidden first, whatever screen comes
// next.
void LobbyMyRoomUiInstall::BackAction() {
    LobbyMyRoom& room = Room();
    room.HideInstallTempObject();
    switch (_currentShowType) {
        // Info left the focus at 0, so the room has to come from where the camera looks. The other
        // ways to the deco panel use the focused room.
        case ShowType::Info: return _manager->ShowDeco(room.GetRoomIdFromCurrentCamera());
        case ShowType::Buy:
            _manager->ShowNormal();
            // The shop belongs to the normal panel, so that one is shown first. False keeps the
            // filter the player had set.
            return _manager->normal->ShowObjectShopPopup(TabOf<PopupMyRoomObjectBuy>(), false);
        case ShowType::Install:
            _manager->ShowDeco(room.CameraFocusRoomId());
            return _manager->deco->ShowObjectInventoryPopup(TabOf<PopupMyRoomObjectInventory>(), false);
        default: return _manager->ShowDeco(room.CameraFocusRoomId());
    }
}

// ---- placing ----

void LobbyMyRoomUiInstall::FlipObject() {
    RoomObjectNormal& ghost = *Room().InstallTempObject;
    ghost.SetFlip(!ghost.IsFlip());
    SoundManager::PlaySfxFile("furniture_turn");
    // Turning can change whether the piece fits, so the temp object is refreshed first and the
    // buttons ask the room afterwards.
    Room().RefreshInstallTempObject();
    RefreshBtn();
}

void LobbyMyRoomUiInstall::Install() {
    // A lease may have run out while the panel was open, so the open states are brought up to date
    // before anything is placed.
    MyPlayer()->RefreshMyRoomOpenState();
    if (_currentShowType == ShowType::Move)
        return Room().MyRoomObjectMove(Bound(this, &LobbyMyRoomUiInstall::BackAction));
    // Choosing the room's own wall or floor adds no object. It takes away the one that lies over
    // it.
    if (_classId == FocusedRoom().BaseWallClassId || _classId == FocusedRoom().BaseFloorClassId)
        return PutAway(_info->Type);
    Room().MyRoomObjectInstall(Bound(this, &LobbyMyRoomUiInstall::InstallComplete));
}

// The floor or wall that each room has of its own shows when no other one lies over it.
void LobbyMyRoomUiInstall::PutAway(ObjectType type) {
    // Looks for an object of the same type in the focused room, so choosing the base wall leaves
    // the floor alone. If nothing lies over the base, there is nothing to remove and the panel
    // just closes.
    for (const auto& [seq, object] : MyPlayer()->MyRoomObjectList) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object->ClassId);
        if (object->RoomId == FocusedRoom().RoomId && info && info->Type == type)
            return Room().MyRoomObjectRemove({seq}, Bound(this, &LobbyMyRoomUiInstall::BackAction));
    }
    BackAction();
}

// Of what rooms hold many, the next one can be placed at once.
void LobbyMyRoomUiInstall::InstallComplete() {
    using enum MyRoomObjectInfo::ObjectType;
    constexpr ObjectType many[] = {WallObjectS, WallObjectM, WallObjectL, FurnitureS,
                                   FurnitureM,  FurnitureL,  Carpet};
    Room().HideInstallTempObject();
    // With one or more left in the storage the panel opens again for the same class, with seq 0
    // because the next piece stands nowhere yet. With none left, or for a wall or floor, it goes
    // back to the deco panel.
    if (std::ranges::count(many, _info->Type) && Item() && Item()->StackCount > 0)
        return Show(0, _classId, ShowType::Install);
    _manager->ShowDeco(Room().CameraFocusRoomId());
}

// ---- buying ----

void LobbyMyRoomUiInstall::BuyOne() {
    // The answer to the purchase arrives later in ResultStoreBuy, which reads this flag to know
    // whether to place the piece. Both ways of buying therefore set it before they ask.
    _isBuyInstall = false;
    RequestStoreBuy(_manager->normal->SelectStoreClassId(), 1);
}

void LobbyMyRoomUiInstall::BuyInstall() {
    // A background already in use is turned down before the popup opens, so nothing is paid for
    // it.
    if (Room().IsBackgroundInUse(_classId)) return FrontUiManager::ShowToast(LanguageKey::MyRoomBackgroundInUse);
    _isBuyInstall = true;
    PopupManager::Show<PopupMyRoomObjectBuyConfirm>(
        {.storeClassId = _manager->normal->SelectStoreClassId(),
         .objectClassId = _classId,
         .isBuyInstall = true,
         .buy = Bound(this, &LobbyMyRoomUiInstall::RequestStoreBuy)});
}

void LobbyMyRoomUiInstall::RequestStoreBuy(int32_t storeClassId, int32_t buyCount) {
    const StoreInfo* store = InfoManager::StoreInfos().Find(storeClassId);
    // An unknown store entry or a count below 1 ends here without a message, and nothing is
    // ordered.
    if (!store || buyCount < 1) return;
    StorePurchase purchase(*store);
    // The order goes out only when the check passes. ResultStoreBuy then carries on with what was
    // gained.
    if (purchase.Check(buyCount))
        Ask(this, purchase.Order(buyCount), &LobbyMyRoomUiInstall::ResultStoreBuy);
}

void LobbyMyRoomUiInstall::ResultStoreBuy(const Gains& gains) {
    auto complete = Bound(this, &LobbyMyRoomUiInstall::BuyInstallComplete);
    // Buying to place shows no reward popup: the piece goes straight to where the temp object
    // stands, and BuyInstallComplete runs when that is done. Buying for the storage shows the
    // gains and completes at once.
    if (_isBuyInstall) return Room().MyRoomObjectInstall(complete);
    FrontUiManager::ShowCommonReward(gains);
    complete();
}

// Another one is offered only if the kind stacks, the store isn't sold out, the focused room has
// space and the player can pay. With a limit of 4, a room that holds 3 still passes and one that
// holds 4 doesn't.
bool LobbyMyRoomUiInstall::CanBuyNext() const {
    const StoreInfo* store = InfoManager::StoreInfos().Find(_manager->normal->SelectStoreClassId());
    int32_t count = MyPlayer()->GetRoomObjectTypeCount(FocusedRoom().RoomId, _info->Type);
    return store && _info->UseStack && !StoreRules::IsSoldOut(*store) &&
           count < FocusedRoom().GetInstallLimitCount(_info->Type) &&
           MyPlayer()->IsExistGood(StoreRules::GetPrice(*store));
}

void LobbyMyRoomUiInstall::BuyInstallComplete() {
    Room().HideInstallTempObject();
    // Show puts up a fresh temp object for the next purchase, which is why the old one is hidden
    // just before. Otherwise BackAction leads from Buy to the shop list.
    CanBuyNext() ? Show(0, _classId, ShowType::Buy) : BackAction();
}

// ---- what stands there already ----

void LobbyMyRoomUiInstall::StoreObject() {
    const RoomObjectNormal* object = Room().GetObject(_seq);
    // A reward still waiting in the object has to be collected before it can go into the storage.
    if (object && object->Obj() && object->Obj()->SaveCount > 0)
        return FrontUiManager::ShowToast(LanguageKey::MyRoomObjectGetRewardExist);
    Room().MyRoomObjectRemove({_seq}, Bound(this, &LobbyMyRoomUiInstall::BackAction));
}

// The popup gets two actions: ok starts the level-up through the room, and okClose leaves this
// panel by BackAction.
void LobbyMyRoomUiInstall::ShowLevelUp() {
    PopupManager::Show<PopupMyRoomObjectLevelUp>(
        {.objectClassId = _classId,
         .ok = Bound(&Room(), &LobbyMyRoom::RequestMyRoomInvenLevelUpStart),
         .okClose = Bound(this, &LobbyMyRoomUiInstall::BackAction)});
}

}  // namespace vyr
