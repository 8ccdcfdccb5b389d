// The panel for decorating one room: how beautiful it is, and what can be put into it.
#pragma once
#include "data/enums/ListOrderTypes.h"
#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
class Timeline;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyMyRoomUi;
class LobbyMyRoomUiRoomTabs;
class Price;
class RoomSpace;
struct Gains;

class LobbyMyRoomUiDeco : public Component {
  public:
    void Init(LobbyMyRoomUi& manager);
    void Show(uint8_t roomId);
    void MoveToRoom(uint8_t roomId, bool isForce);
    void ClickMyRoomSpace(RoomSpace& space);
    void TimerRefresh();
    // LobbyMyRoomUiInstall::BackAction calls this right after ShowDeco when a piece from the
    // storage isn't placed after all. It passes the tab the list showed last and isClearFilter
    // false, so the player picks up where they left off.
    void ShowObjectInventoryPopup(MyRoomObjectTabType tab, bool isClearFilter);

  private:
    uint8_t RoomId() const;  // the one that has the focus
    // The tabs hand over only a room id, so this turns a tap into a move that isn't forced.
    void ClickRoomTab(uint8_t roomId) { MoveToRoom(roomId, false); }
    void RefreshCurrentRoomState();
    void RefreshBeautyPoint();
    void RefreshRoomTabs();

    void ClickInventoryBtn(int index);
    void ClickCloseBtn();
    void ClickStoreBtn();
    void ClickRoomRentalBtn();

    void InstallMyRoomObject(int32_t classId);
    void SellMyRoomObject(int32_t classId);
    void RequestMyRoomSellInven(int32_t classId, int32_t count);
    void ResultMyRoomSellInven(const Gains& gains);
    void RentalExtensionAction();
    void RentalSuccessAction();

    Ref<LobbyMyRoomUi> _manager;
    Ref<Timeline> _showTimeline;

    Child<Label> NAMED(totalBeautyPointLabel);
    Child<Label> NAMED(beautyPointTextLabel);
    Child<Label> NAMED(beautyPointLabel);
    Child<ProgressBar> NAMED(beautyPointProgress);
    Child<LobbyMyRoomUiRoomTabs> NAMED(roomTabs);
    Child<Object> NAMED(roomRentalObj);
    // The time, the price and the rental button are all looked up inside roomRentalObj. A layout
    // that takes one of them out of that object has to change its Inside here as well.
    Child<Label> NAMED(roomRentalTimeLabel, Inside(roomRentalObj));
    Child<Price> NAMED(roomRentalPrice, Inside(roomRentalObj));
    Click NAMED(roomRentalBtn, &LobbyMyRoomUiDeco::ClickRoomRentalBtn, Inside(roomRentalObj));
    Click NAMED(closeBtn, &LobbyMyRoomUiDeco::ClickCloseBtn);
    // The four buttons share one handler, which tells them apart by the index it gets.
    Clicks NAMED(inventoryBtns, 4, &LobbyMyRoomUiDeco::ClickInventoryBtn);
    Click NAMED(storeBtn, &LobbyMyRoomUiDeco::ClickStoreBtn);
};

}  // namespace vyr
