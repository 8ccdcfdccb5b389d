// A row of a store that the player may buy. The popup that asks about it is opened with this, also by those
// who stand below the stores:
//
//   PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = store, .bought = Bound(this, &Page::Refresh)});
//   PopupManager::ShowAddPopup(PopupType::BuyConfirm, StoreSale{.store = store});
#pragma once
#include <functional>

namespace vyr {

class StoreInfo;
struct Gains;

struct StoreSale {
    const StoreInfo* store = nullptr;
    bool isSingle = false;                       // one at a time, whatever the row allows
    std::function<void()> bought;                // the player has it
    std::function<void(const Gains&)> rewarded;  // and has seen it
};

}  // namespace vyr
