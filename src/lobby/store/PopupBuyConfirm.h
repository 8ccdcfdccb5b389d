// Asks before a row of a store is bought, and how many.
//
//   PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = store, .bought = Bound(this, &Page::Refresh)});
//
// When it has closed, it shows what came.
#pragma once
#include <memory>
#include <vector>

#include "client/Gains.h"
#include "data/enums/ResultCode.h"
#include "ui/StoreSale.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CountChooser;
class Price;
class RowList;
class SaleGood;
class SalePrice;
class StorePurchase;
class UnitInstance;

class PopupBuyConfirm : public PopupBase {
  public:
    using Values = StoreSale;
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    bool IsSingle() const;
    void ShowUnits(const StorePurchase& purchase);
    void FitHeight();
    void RefreshPrice();
    void FollowPurse();
    void ClickBuyBtn();
    void ResultStoreBuy(const Gains& gains);
    void ErrorStoreBuy(ResultCode code);

    Values _values;
    Gains _gains;                                          // until they are shown
    std::vector<std::shared_ptr<UnitInstance>> _unitList;  // who need the gear that is sold

    Child<SaleGood> NAMED(saleGood);
    Child<Object> NAMED(unitObj);
    Child<RowList> NAMED(unitList, Inside(unitObj));
    Child<Object> NAMED(countObj);
    Child<CountChooser> NAMED(countChooser, Inside(countObj));
    Child<SalePrice> NAMED(salePrice);  // where only one can be bought
    Click NAMED(closeButton, &PopupBuyConfirm::Close);
    Click NAMED(cancelButton, &PopupBuyConfirm::Close);
    Click NAMED(buyButton, &PopupBuyConfirm::ClickBuyBtn);
    Child<Label> NAMED(buyLabel, Inside(buyButton));
    Child<Price> NAMED(totalPrice, Inside(buyButton));
};

}  // namespace vyr
