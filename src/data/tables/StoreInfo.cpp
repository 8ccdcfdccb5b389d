/*
 * Reads a store row and answers questions about it: who sees it by tier and season, which goods
 * are of use only once, and what a price that rises by level comes to. The checks on goods are
 * static and need no row.
 */
#include "data/tables/StoreInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EmoticonInfo.h"

namespace vyr {

void StoreInfo::SetData(const XElement& e) {
    Priority = GetInt(e, "Priority");
    TabType = GetEnum<StoreTabType>(e, "TabType");
    GroupId = GetInt(e, "GroupId");
    OnAirSeasonCheck = GetInt(e, "OnAirSeasonCheck");
    ResetType = GetEnum<vyr::ResetType>(e, "ResetType");
    LimitTier = GetInt(e, "LimitTier");
    LimitCount = GetInt(e, "LimitCount");
    PriceType = GetEnum<GoodType>(e, "PriceType");
    PriceTypeValue = GetInt(e, "PriceTypeValue");
    PriceTypeValue2 = GetInt(e, "PriceTypeValue2");
    PriceCount = GetInt(e, "PriceCount");
    Rewards = RewardGoodFixed::ParseArray(e, "Reward");
}

bool StoreInfo::IsForTier(int32_t highestTier) const { return GroupId > 0 || highestTier >= LimitTier; }

// Compared in 64 bits, so that neither a large unsigned season nor a negative check changes its
// value.
bool StoreInfo::IsOfSeason(uint32_t onAirSeasonId) const {
    return GroupId != 0 || int64_t{onAirSeasonId} >= OnAirSeasonCheck;
}

bool StoreInfo::IsOnlyOnce(const RewardGoodFixed& good) {
    return good.Type == GoodType::Emoticon || good.Type == GoodType::PlayerTitleItem;
}

// Other kinds of goods, and emoticons that the table doesn't list, give false.
bool StoreInfo::IsEverybodys(const RewardGoodFixed& good) {
    const EmoticonInfo* emoticon =
        good.Type == GoodType::Emoticon ? InfoManager::EmoticonInfos().Find(good.TypeValue) : nullptr;
    return emoticon && emoticon->IsFree;
}

int32_t StoreInfo::GetVyrTvPropertyPriceCount(int32_t basicCount, int32_t vyrTvUnitLevel) {
    if (vyrTvUnitLevel < 1) return basicCount;
    // Divides last to keep the fraction as long as possible: at 10 percent, 15 at level 1 rises by
    // 150 / 100 = 1 to 16.
    int64_t rise = int64_t{basicCount} * vyrTvUnitLevel * ConstantInfo::Shop.VyrTvLevelPricePercent / 100;
    return static_cast<int32_t>(basicCount + rise);
}

}  // namespace vyr
