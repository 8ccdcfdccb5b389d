// The card of a package that is offered to this player alone, once.
#pragma once
#include <functional>
#include <memory>

#include "data/records/RecordNames.h"
#include "lobby/store/packages/PackageCard.h"

namespace vyr {

class Badge;

class LobbyStorePackagePopupObj : public PackageCard {
  public:
    using BuyAction = std::function<void(const PackagePopupInstance&)>;
    void Init(BuyAction buyAction) { _buyAction = std::move(buyAction); }
    void Set(std::shared_ptr<PackagePopupInstance> package);
    void RefreshRemainTime();
    const PackagePopupInstance& Package() const { return *_package; }

  private:
    void ClickBuyBtn() override;
    void RefreshNewSprite();

    std::shared_ptr<PackagePopupInstance> _package;
    BuyAction _buyAction;

    Child<Badge> NAMED(newBadge);  // until it was looked at
};

}  // namespace vyr
