// What a unit of the broadcast league brings when it is sold.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class VyrTvUnitSellPriceInfo : public CommonInfo {
  public:
    PropertyType PriceType{};
    int32_t SellPrice = 0;  // at broadcast level 0

    static RewardGoodFixed GetVyrTvUnitSellPrice(int32_t unitClassId, int32_t tvUnitLevel);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
