// Sells a row of the store in larger steps: stamina, from the bar at the top.
#pragma once
#include <functional>

#include "lobby/store/PopupSale.h"

namespace vyr {

class PopupBuyStoreConfirm : public PopupSale {
  public:
    struct Values {
        const StoreInfo* store = nullptr;
        int32_t changeValue = 5;       // the large step
        std::function<void()> bought;  // the player has it
    };
    void SetDetail(const Values& values);

  private:
    int32_t MostCount() const override;
    void ResultStoreBuy(const Gains& gains) override;

    Values _values;
};

}  // namespace vyr
