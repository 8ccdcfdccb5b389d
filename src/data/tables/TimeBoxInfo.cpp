/*
 * Reads a box from its element: the minutes until it opens, its rewards and its pictures.
 */
#include "data/tables/TimeBoxInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void TimeBoxInfo::SetData(const XElement& e) {
    OpenMinutes = GetInt(e, "OpenMinutes");
    Rewards = RewardGood::ParseArray(e, "Reward");
    IconId = GetInt(e, "IconId");
    BgId = GetInt(e, "BgId");
}

}  // namespace vyr
