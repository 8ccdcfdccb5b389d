// What buying a row of a store means: what it brings, what it costs, how many can be bought, and the order.
//
//   StorePurchase purchase(*store);
//   icon->Set(purchase.Good(), purchase.CountWithoutEvent());
//   price->Set(purchase.Price(count));
//   if (purchase.Check(count)) Ask(this, purchase.Order(count), &Popup::ResultStoreBuy,
//   &Popup::ErrorStoreBuy);
//
// It speaks of this moment: events end and limits are reset, so make a new one for each look.
#pragma once
#include <memory>

#include "data/enums/ResultCode.h"
#include "data/records/RecordNames.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class PopupBase;
class StoreInfo;
struct RequestStoreBuy;

class StorePurchase {
  public:
    explicit StorePurchase(const StoreInfo& store);

    const RewardGoodFixed& Good() const { return _good; }  // of one purchase, as the player will get it
    int32_t CountWithoutEvent() const { return _plainCount; }
    const std::shared_ptr<StoreEventScheduleInstance>& Event() const { return _event; }  // none runs
    bool IsGear() const;
    RewardGoodFixed Price(int32_t count = 1) const;
    int32_t MostCount() const;  // that the player may buy and can pay; at least 1

    // Whether it can be bought. If not, the player is told why, or led to where the money for it is sold.
    bool Check(int32_t count) const;
    RequestStoreBuy Order(int32_t count) const;
    // The popup closes where it has shown what is no longer so.
    static void ShowError(ResultCode code, PopupBase& popup);

  private:
    bool HasRoom(int32_t count) const;

    const StoreInfo& _store;
    std::shared_ptr<StoreEventScheduleInstance> _event;
    RewardGoodFixed _good;
    int32_t _plainCount = 0;
};

}  // namespace vyr
