// The furniture store. What is bought goes into storage, or is placed at once: the room then shows it, and it
// is paid when the player has found a place for it.
//
//   PopupManager::Show<PopupMyRoomObjectBuy>({.buyInstall = Bound(this, &Panel::InstallFromStore)});
#pragma once
#include <functional>
#include <vector>

#include "lobby/myroom/objects/PopupMyRoomObjectList.h"

namespace vyr {

class StoreInfo;
struct Gains;

class PopupMyRoomObjectBuy : public PopupMyRoomObjectList {
  public:
    struct Values {
        MyRoomObjectTabType tab = MyRoomObjectTabType::All;
        bool isClearFilter = true;
        std::function<void(int32_t storeClassId)> buyInstall;  // when the store has closed
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  protected:
    void ShowGoods(bool isResetPos) override;
    std::vector<Tab> TabsFor(Tab tab) const override;
    Tab BackTab() const override { return RoomObjectTabs::BackOf(CurrentTabType()); }

  private:
    void ShowBuyConfirmPopup(const StoreInfo& store);
    void RequestBuyStore(int32_t storeClassId, int32_t count);
    void ResultBuyStore(const Gains& gains);
    void BuyInstall(const StoreInfo& store);

    Values _values;
    int32_t _installedStoreClassId = 0;  // chosen to be placed; 0: none
    std::vector<const StoreInfo*> _stores;

    Child<Label> NAMED(myRoomCoinCountLabel);
    Child<Label> NAMED(myRubyCountLabel);
};

}  // namespace vyr
