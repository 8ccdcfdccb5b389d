/*
 * Loads currency and base price of a unit, and works out what a sale pays from that row and a
 * percentage shared by all units.
 */
#include "data/tables/VyrTvUnitSellPriceInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

void VyrTvUnitSellPriceInfo::SetData(const XElement& e) {
    PriceType = GetEnum<PropertyType>(e, "PriceType");
    SellPrice = GetInt(e, "SellPrice");
}

RewardGoodFixed VyrTvUnitSellPriceInfo::GetVyrTvUnitSellPrice(int32_t unitClassId, int32_t tvUnitLevel) {
    UnitType type = InfoManager::UnitInfos().At(unitClassId)->Type;
    if (type != UnitType::VyrTV) {
        throw ArgumentError("GetVyrTvUnitSellPrice " + std::to_string(unitClassId) + "(" + EnumName(type) +
                            ") is not VyrTV type");
    }
    const VyrTvUnitSellPriceInfo* price = InfoManager::VyrTvUnitSellPriceInfos().At(unitClassId);
    // Multiplied before it is divided, so the fraction is cut only once: level 3, price 50 and 15
    // percent give 2250 / 100 = 22, together 72.
    int32_t forLevel = tvUnitLevel * price->SellPrice * ConstantInfo::Shop.VyrTvLevelSellPricePercent / 100;
    return {GoodType::Property, static_cast<int32_t>(price->PriceType), 0, price->SellPrice + forLevel};
}

}  // namespace vyr
