/*
 * Reads three kinds of gold prices and looks them up, each by its own rule. Equipping uses tier
 * thresholds, rank-ups an exact entry, and tier-ups fall back to the nearest lower tier that has a
 * price.
 */
#include "data/tables/UnitGrowPriceInfo.h"

namespace vyr {

UnitGrowPriceInfo::UnitGrowPriceInfo(const XElement& category) {
    XElement table = category.Element("UnitGrowPrice");
    if (!table) return;

    UnitEquipPrices = Array<UnitEquipPrice>(Present);
    for (XElement e : table.Element("UnitEquip").Elements("UnitEquipPrice")) {
        UnitEquipPrices.push_back({GetByte(e, "CheckTier"), GetInt(e, "EquipGold")});
    }
    // GetUnitEquipGoldPrice searches by halves and needs this order.
    std::ranges::stable_sort(UnitEquipPrices.Make(), {}, &UnitEquipPrice::CheckTier);

    for (XElement e : table.Element("RankUp").Elements("RankUpPrice")) {
        UnitType type = GetEnum<UnitType>(e, "UnitType");
        RankUpPrices.Add(type, {type, GetIntArray(e, "RankUpGolds")});
    }
    for (XElement e : table.Element("TierUpPrice").Elements("Price")) {
        TierUpPrice.TierPrices.Add(GetByte(e, "Tier"), GetInt(e, "GoldPrice"));
    }
}

int32_t UnitGrowPriceInfo::GetUnitEquipGoldPrice(uint8_t unitTier, int32_t equipCount) const {
    // Finds the first threshold above the tier and takes the one before it. With 100 from tier 1
    // and 200 from tier 3, two pieces at tier 2 cost 200.
    auto above = std::ranges::upper_bound(UnitEquipPrices, unitTier, {}, &UnitEquipPrice::CheckTier);
    return above == UnitEquipPrices.begin() ? 0 : equipCount * above[-1].EquipGold;
}

int32_t UnitGrowPriceInfo::GetRankUpGoldPrice(UnitType unitType, uint8_t currentRank) const {
    // Ranks start at 1, so rank 1 reads entry 0.
    return RankUpPrices.At(unitType).RankUpGolds[currentRank - 1];
}

int32_t UnitGrowPriceInfo::TierUpPriceData::GetTierUpGoldPrice(uint8_t currentTier) const {
    // Stops before 0, so the unsigned tier can't wrap round.
    for (uint8_t tier = currentTier; tier > 0; tier--) {
        if (const int32_t* price = TierPrices.Find(tier)) return *price;
    }
    return 0;
}

}  // namespace vyr
