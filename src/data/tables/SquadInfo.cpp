/*
 * Loads the star rewards from the one Squad element; without that element the list stays empty.
 */
#include "data/tables/SquadInfo.h"

namespace vyr {

SquadInfo::SquadInfo(const XElement& category) {
    XElement squad = category.Element("Squad");
    if (!squad) return;
    RewardDatas = ReadChildren<RewardData>(squad, "RewardData");
    if (RewardDatas.size() > 200) throw DataError("RewardDatas.Length must be less than 200");
}

}  // namespace vyr
