// What the popups that sell a row of the store share: what comes, how many, their price, and the purchase.
#pragma once
#include "client/Gains.h"
#include "data/enums/ResultCode.h"
#include "data/tables/RewardGood.h"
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

class PopupSale : public PopupBase {
  public:
    void InitDetail() override;

  protected:
    void ShowSale(const StoreInfo& store);
    const StoreInfo& Store() const { return *_store; }
    virtual int32_t MostCount() const = 0;  // that can be chosen now
    virtual void ResultStoreBuy(const Gains& gains) = 0;

    Child<SaleGood> NAMED(saleGood);
    Child<Object> NAMED(countObj);
    Child<CountChooser> NAMED(countChooser, Inside(countObj));
    Child<SalePrice> NAMED(salePrice);  // of one
    Click NAMED(closeButton, &PopupSale::Close);
    Click NAMED(cancelButton, &PopupSale::Close);
    Click NAMED(buyButton, &PopupSale::ClickBuyBtn);
    Child<Label> NAMED(buyLabel, Inside(buyButton));
    Child<Price> NAMED(totalPrice, Inside(buyButton));

  private:
    void ShowGood();
    void RefreshPrice();
    void FollowPurse();
    void ClickBuyBtn();
    void ErrorStoreBuy(ResultCode code);

    const StoreInfo* _store = nullptr;
    RewardGoodFixed _good;  // that the player sees; at midnight the store draws others
};

}  // namespace vyr
