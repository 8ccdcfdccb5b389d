// Asks before a row of a store is bought, and how many.
//
//   PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = store, .bought = Bound(this, &Page::Refresh)});
//
// When it has closed, it shows what came.
#pragma once
#include <memory>
#include <vector>

#include "lobby/store/PopupSale.h"
#include "ui/StoreSale.h"

namespace vyr {

class RowList;
class StorePurchase;
class UnitInstance;

class PopupBuyConfirm : public PopupSale {
  public:
    using Values = StoreSale;
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    bool IsSingle() const;
    void ShowUnits(const StorePurchase& purchase);
    void FitHeight();
    int32_t MostCount() const override;
    void ResultStoreBuy(const Gains& gains) override;

    Values _values;
    Gains _gains;                                          // until they are shown
    std::vector<std::shared_ptr<UnitInstance>> _unitList;  // who need the gear that is sold

    Child<Object> NAMED(unitObj);
    Child<RowList> NAMED(unitList, Inside(unitObj));
};

}  // namespace vyr
