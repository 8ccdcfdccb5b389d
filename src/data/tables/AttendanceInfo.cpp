/*
 * Reads the attendance settings from the category's Attendance element and puts the timed rewards
 * in order.
 */
#include "data/tables/AttendanceInfo.h"

namespace vyr {

AttendanceInfo::AttendanceInfo(const XElement& category) {
    XElement e = category.Element("Attendance");
    AttendanceRewardClassIds = GetIntArray(e, "AttendanceRewardClassIds");
    XElement streak = e.Element("ContinueReward");
    MaxContinueDay = GetInt(streak, "MaxContinueDay");
    // The reward is read from the same element that holds MaxContinueDay.
    ContinueReward = RewardGoodFixed(streak);
    TimeRewards = ReadChildren<TimeReward>(e, "TimeReward");
    // Sorting here frees the document from any order; rewards with equal minutes keep the order
    // they have there.
    std::stable_sort(TimeRewards.begin(), TimeRewards.end(),
                     [](const TimeReward& a, const TimeReward& b) { return a.NeedMinutes < b.NeedMinutes; });
}

}  // namespace vyr
