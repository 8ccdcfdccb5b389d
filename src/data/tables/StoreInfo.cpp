#include "data/tables/StoreInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/tables/ConstantInfo.h"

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

int32_t StoreInfo::GetVyrTvPropertyPriceCount(int32_t basicCount, int32_t vyrTvUnitLevel) {
    if (vyrTvUnitLevel < 1) return basicCount;
    int64_t rise = int64_t{basicCount} * vyrTvUnitLevel * ConstantInfo::Shop.VyrTvLevelPricePercent / 100;
    return static_cast<int32_t>(basicCount + rise);
}

}  // namespace vyr
