// The gold that equipping a unit and raising its rank and tier cost.
#pragma once
#include "core/common/Collections.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class UnitGrowPriceInfo {
  public:
    struct UnitEquipPrice {
        uint8_t CheckTier;  // the lowest one that pays this price
        int32_t EquipGold;  // for each piece
    };
    struct RankUpPrice {
        vyr::UnitType UnitType;
        Array<int32_t> RankUpGolds;  // entry k leads from rank k + 1 to k + 2
    };
    struct TierUpPriceData {
        Dict<uint8_t, int32_t> TierPrices;

        int32_t GetTierUpGoldPrice(uint8_t currentTier) const;
    };

    explicit UnitGrowPriceInfo(const XElement& category);

    Array<UnitEquipPrice> UnitEquipPrices;  // by tier
    Dict<UnitType, RankUpPrice> RankUpPrices;
    TierUpPriceData TierUpPrice;

    int32_t GetUnitEquipGoldPrice(uint8_t unitTier, int32_t equipCount) const;
    // A type or rank without a price is an error.
    int32_t GetRankUpGoldPrice(UnitType unitType, uint8_t currentRank) const;
};

}  // namespace vyr
