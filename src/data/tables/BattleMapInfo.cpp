/*
 * Fills one court row from its XML element: the plain ids first, then one entry for each
 * RefereeUnit and ExtraUnit child, in document order.
 */
#include "data/tables/BattleMapInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void BattleMapInfo::SetData(const XElement& e) {
    BgmId = GetInt(e, "BgmId");
    GroundHitEffectId = GetInt(e, "GroundHitEffectId");
    RunEffectId = GetInt(e, "RunEffectId");
    BgEffectIds = GetIntArray(e, "BgEffectIds");
    // Neither list is cleared before it is filled, so SetData expects a fresh object; a second
    // call would append to the first one's units.
    for (const XElement& unit : e.Elements("RefereeUnit")) {
        RefereeUnits.push_back({GetInt(unit, "ExtraUnitId"), GetInt(unit, "RefereeType"),
                                GetVector3(unit, "Position"), GetVector3(unit, "Rotation")});
    }
    for (const XElement& unit : e.Elements("ExtraUnit")) {
        ExtraUnits.push_back({GetInt(unit, "ExtraUnitId"), GetByte(unit, "Team"),
                              GetVector3(unit, "Position"), GetVector3(unit, "Rotation")});
    }
}

}  // namespace vyr
