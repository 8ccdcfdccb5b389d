/*
 * Reads a charm row and works out its stat bonus at a given level.
 */
#include "data/tables/CharmInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void CharmInfo::SetData(const XElement& e) {
    StatType = GetEnum<vyr::StatType>(e, "StatType");
    StatPower = GetFloat(e, "StatPower");
    LevelFactor = GetFloat(e, "LevelFactor");
    ImgId = GetInt(e, "ImgId");
}

// Growth is linear, not compound: with StatPower 10 and LevelFactor 0.5 each level adds 5, so
// level 1 gives 10 and level 3 gives 20.
float CharmInfo::GetFinalPower(int32_t charmLevel) const {
    float growth = StatPower * LevelFactor;
    return StatPower + growth * static_cast<float>(charmLevel - 1);
}

}  // namespace vyr
