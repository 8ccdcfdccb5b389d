/*
 * Runs the decorating panel: it follows the room the camera is on, shows that room's beauty points
 * and rental terms, and leads to the storage, to selling and to a longer rental. The panel keeps
 * no room id of its own, as RoomId asks the room for the camera's focus; so a move sets the focus
 * first and refreshes the texts after. Popups get callbacks into this class, and their requests
 * end in a Result or Success method that brings the panel up to date.
 */
#include "lobby/myroom/screen/LobbyMyRoomUiDeco.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/world/Timeline.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/RoomSpace.h"
#include "lobby/myroom/objects/PopupMyRoomObjectInventory.h"
#include "lobby/myroom/objects/PopupMyRoomObjectSellConfirm.h"
#include "lobby/myroom/objects/PopupMyRoomObjectStoreAll.h"
#include "lobby/myroom/popups/PopupMyRoomRentalExtension.h"
#include "lobby/myroom/screen/LobbyMyRoomUi.h"
#include "lobby/myroom/screen/LobbyMyRoomUiRoomTabs.h"
#include "net/packets/MyRoomPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Price.h"
#include "ui/popup/PopupManager.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyMyRoomUiDeco)

namespace vyr {

// What each of the four large buttons shows of the storage.
constexpr MyRoomObjectTabType InventoryTabs[] = {MyRoomObjectTabType::BgAll, MyRoomObjectTabType::RoomAll,
                                                 MyRoomObjectTabType::ObjectAll,
                                                 MyRoomObjectTabType::SpecialAll};

void LobbyMyRoomUiDeco::Init(LobbyMyRoomUi& manager) {
    _manager = &manager;
    _showTimeline =
        UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::MyRoomUiDeco, GetObject());
    roomTabs->Init(Bound(this, &LobbyMyRoomUiDeco::ClickRoomTab));
}

void LobbyMyRoomUiDeco::Show(uint8_t roomId) {
    On();
    // The timeline may be missing; the panel then shows without the animation.
    if (_showTimeline) _showTimeline->Play();
    _manager->MyRoomObj().SetStateType(RoomManager::ShowStateType::FocusRoom);
    // Forced, because the camera may already be on this room, and without it the early return in
    // MoveToRoom would leave the texts of the last visit.
    MoveToRoom(roomId, true);
}

uint8_t LobbyMyRoomUiDeco::RoomId() const { return _manager->MyRoomObj().CameraFocusRoomId(); }

void LobbyMyRoomUiDeco::MoveToRoom(uint8_t roomId, bool isForce) {
    if (roomId == RoomId() && !isForce) return;
    // Must come before both refreshes, which ask RoomId for the room to describe.
    _manager->MyRoomObj().SetCameraFocusByRoom(roomId, 0);
    RefreshCurrentRoomState();
    TimerRefresh();
}

void LobbyMyRoomUiDeco::ClickMyRoomSpace(RoomSpace& space) {
    if (space.RoomId() == RoomId()) return;
    // The open state is renewed before the tabs are drawn and pressed, so that a room whose state
    // has changed since the last tick is not judged by the old one.
    MyPlayer()->RefreshMyRoomOpenState();
    RefreshRoomTabs();
    // Goes by way of the tab rather than straight to MoveToRoom, so a tap on the room and one on
    // its tab take the same path.
    roomTabs->Press(space.RoomId());
}

void LobbyMyRoomUiDeco::ClickCloseBtn() { _manager->ShowNormal(); }

// ---- what it says of the room ----

void LobbyMyRoomUiDeco::TimerRefresh() {
    RefreshBeautyPoint();
    RefreshRoomTabs();
}

void LobbyMyRoomUiDeco::RefreshCurrentRoomState() {
    beautyPointTextLabel->SetText(LanguageManager::GetText(LanguageKey::RoomPoint, RoomId()));
    const MyRoomInfo::RoomData& room = InfoManager::MyRoomInfo().RoomDatas.At(RoomId());
    // A room with less than one hour of opening time has no rental to extend. Its row is hidden,
    // and the price and time are left unfilled.
    roomRentalObj->SetActive(room.OpenHours >= 1);
    if (room.OpenHours < 1) return;
    roomRentalTimeLabel->SetText(TimeTexts::GetTimeStringFormatOne(TimeSpan::FromHours(room.OpenHours)));
    roomRentalPrice->Set(room.OpenPriceType, room.OpenPriceValue);
}

void LobbyMyRoomUiDeco::RefreshBeautyPoint() {
    const ClientPlayerInstance& player = *MyPlayer();
    int32_t points = player.GetRoomBeautyPoint(RoomId()), most = player.GetRoomBeautyPointMax(RoomId());
    totalBeautyPointLabel->SetText(FormatText("{0:n0}", player.GetMyRoomTotalBeautyPoint()));
    beautyPointLabel->SetText(FormatText("{0:n0}/{1:n0}", points, most));
    // A maximum of 0 would divide by zero, so at least 1 is used: 30 of 120 gives 0.25, and 0 of 0
    // gives an empty bar.
    beautyPointProgress->SetValue(float(points) / float(std::max(most, 1)));
}

void LobbyMyRoomUiDeco::RefreshRoomTabs() { roomTabs->Refresh(RoomId()); }

// ---- the storage ----

void LobbyMyRoomUiDeco::ClickInventoryBtn(int index) { ShowObjectInventoryPopup(InventoryTabs[index], true); }

void LobbyMyRoomUiDeco::ShowObjectInventoryPopup(MyRoomObjectTabType tab, bool isClearFilter) {
    PopupManager::Show<PopupMyRoomObjectInventory>(
        {.tab = tab,
         .roomId = RoomId(),
         .isClearFilter = isClearFilter,
         .sell = Bound(this, &LobbyMyRoomUiDeco::SellMyRoomObject),
         .install = Bound(this, &LobbyMyRoomUiDeco::InstallMyRoomObject)});
}

void LobbyMyRoomUiDeco::InstallMyRoomObject(int32_t classId) {
    // Seq 0, because an object from the storage is chosen by class only; objects already in the
    // room are opened with their own Seq.
    _manager->ShowInstall(0, classId, LobbyMyRoomUiInstall::ShowType::Install);
}

void LobbyMyRoomUiDeco::SellMyRoomObject(int32_t classId) {
    // Added on top, so the storage stays open beneath and can be refreshed after the sale.
    PopupManager::ShowAddPopup<PopupMyRoomObjectSellConfirm>(
        {.objectClassId = classId, .sell = Bound(this, &LobbyMyRoomUiDeco::RequestMyRoomSellInven)});
}

void LobbyMyRoomUiDeco::RequestMyRoomSellInven(int32_t classId, int32_t count) {
    // Qualified because the method's own name hides the packet type.
    vyr::RequestMyRoomSellInven order;
    order.ObjectClassId = classId;
    order.SellCount = count;
    Ask(this, order, &LobbyMyRoomUiDeco::ResultMyRoomSellInven);
}

void LobbyMyRoomUiDeco::ResultMyRoomSellInven(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    TimerRefresh();
    auto* inventory = PopupManager::GetPopup<PopupMyRoomObjectInventory>();
    // The storage may have been closed before the answer came, so it is refreshed only if it still
    // shows.
    if (inventory && inventory->IsShow()) inventory->RefreshAll();
}

void LobbyMyRoomUiDeco::ClickStoreBtn() {
    PopupManager::Show<PopupMyRoomObjectStoreAll>(
        {.roomId = RoomId(), .closed = Bound(this, &LobbyMyRoomUiDeco::RefreshBeautyPoint)});
}

// ---- a longer lease ----

void LobbyMyRoomUiDeco::ClickRoomRentalBtn() {
    PopupManager::Show<PopupMyRoomRentalExtension>(
        {.roomId = RoomId(), .extend = Bound(this, &LobbyMyRoomUiDeco::RentalExtensionAction)});
}

void LobbyMyRoomUiDeco::RentalExtensionAction() {
    // Extending uses the same RoomOpen call as opening a room. The rental popup stays up meanwhile
    // and is closed only in RentalSuccessAction.
    _manager->MyRoomObj().RoomOpen(RoomId(), Bound(this, &LobbyMyRoomUiDeco::RentalSuccessAction));
}

void LobbyMyRoomUiDeco::RentalSuccessAction() {
    RefreshRoomTabs();
    FrontUiManager::ShowNews(LanguageManager::GetText(LanguageKey::MyRoomRentalExtensionSuccess, RoomId()));
    // The player may have closed the popup himself while the request was under way.
    if (auto* popup = PopupManager::GetPopup<PopupMyRoomRentalExtension>()) popup->Close();
}

}  // namespace vyr
