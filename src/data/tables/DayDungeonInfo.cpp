/*
 * Fills one day dungeon from its element: when it is open, which stages it has, how many tries are
 * free or for sale, and its icons.
 */
#include "data/tables/DayDungeonInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void DayDungeonInfo::SetData(const XElement& e) {
    OpenDays = GetEnumArray<DayOfWeek>(e, "OpenDays");
    StageIds = GetIntArray(e, "StageIds");
    MaxTryCount = GetInt(e, "MaxTryCount");
    MaxExtraTryCount = GetInt(e, "MaxExtraTryCount");
    ExtraTryPrices = GetIntArray(e, "ExtraTryPrices");
    ThumbNailIconId = GetInt(e, "ThumbNailIconId");
    RewardIconId = GetInt(e, "RewardIconId");
}

}  // namespace vyr
