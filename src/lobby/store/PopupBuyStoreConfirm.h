// Sells a row of the store in larger steps: stamina, from the bar at the top.
#pragma once
#include <functional>

#include "client/Gains.h"
#include "data/enums/ResultCode.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CountChooser;
class Price;
class SaleGood;
class SalePrice;
class StoreInfo;

class PopupBuyStoreConfirm : public PopupBase {
  public:
    struct Values {
        const StoreInfo* store = nullptr;
        int32_t changeValue = 5;       // the large step
        std::function<void()> bought;  // the player has it
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    int32_t MostCount() const;
    void RefreshPrice();
    void FollowPurse();
    void ClickBuyBtn();
    void ResultStoreBuy(const Gains& gains);
    void ErrorStoreBuy(ResultCode code);

    Values _values;

    Child<SaleGood> NAMED(saleGood);
    Child<CountChooser> NAMED(countChooser);
    Child<SalePrice> NAMED(salePrice);
    Click NAMED(closeButton, &PopupBuyStoreConfirm::Close);
    Click NAMED(cancelButton, &PopupBuyStoreConfirm::Close);
    Click NAMED(buyButton, &PopupBuyStoreConfirm::ClickBuyBtn);
    Child<Label> NAMED(buyLabel, Inside(buyButton));
    Child<Price> NAMED(totalPrice, Inside(buyButton));
};

}  // namespace vyr
