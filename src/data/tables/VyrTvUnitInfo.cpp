/*
 * Fills a unit's level cap, range of seasons and way of levelling from its XML element, one
 * attribute per field.
 */
#include "data/tables/VyrTvUnitInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void VyrTvUnitInfo::SetData(const XElement& e) {
    MaxLevel = GetSByte(e, "MaxLevel");
    StartSeasonId = GetUInt(e, "StartSeasonId");
    EndSeasonId = GetUInt(e, "EndSeasonId");
    LevelUpType = GetEnum<LevelUp>(e, "LevelUpType");
    TypeValue = GetInt(e, "TypeValue");
}

}  // namespace vyr
