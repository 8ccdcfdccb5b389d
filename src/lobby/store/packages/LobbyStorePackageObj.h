// The card of a package that everybody can buy for some time, so many times a day, week or month.
#pragma once
#include <functional>
#include <memory>

#include "data/records/RecordNames.h"
#include "lobby/store/packages/PackageCard.h"

namespace vyr {

class LobbyStorePackageObj : public PackageCard {
  public:
    using BuyAction = std::function<void(const PackageScheduleInstance&)>;
    void Init(BuyAction buyAction) { _buyAction = std::move(buyAction); }
    void Set(std::shared_ptr<PackageScheduleInstance> schedule);
    void RefreshBuyCount();
    void RefreshRemainTime();
    const PackageScheduleInstance& Schedule() const { return *_schedule; }

  private:
    void ClickBuyBtn() override { _buyAction(*_schedule); }

    std::shared_ptr<PackageScheduleInstance> _schedule;
    BuyAction _buyAction;

    Child<Object> NAMED(soldOutObj);
    Child<Object> NAMED(openObj);  // it is still to come
    Child<Label> NAMED(openLabel, Inside(openObj));
};

}  // namespace vyr
