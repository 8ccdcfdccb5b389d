/*
 * Reads the upgrade prices and the level cap for charms from the category's CharmLevelUp element,
 * or keeps the defaults if it is missing.
 */
#include "data/tables/CharmLevelUpInfo.h"

namespace vyr {

CharmLevelUpInfo::CharmLevelUpInfo(const XElement& category) {
    XElement e = category.Element("CharmLevelUp");
    if (!e) return;
    PriceDatas = Array<SkillLevelUpInfo::PriceData>(Present);
    for (XElement price : e.Elements("PriceData")) PriceDatas.emplace_back(price);
    MaxLevel = GetInt(e, "MaxLevel");
}

}  // namespace vyr
