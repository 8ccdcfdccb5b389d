/*
 * Loads an attendance board's rewards from its RewardStep children.
 */
#include "data/tables/AttendanceRewardInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void AttendanceRewardInfo::SetData(const XElement& e) {
    RewardSteps = ReadChildren<RewardGoodFixed>(e, "RewardStep");
}

}  // namespace vyr
