// What a day of playing brings: rewards after so many minutes, and one for coming day after day.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class AttendanceInfo {
  public:
    struct TimeReward {
        int32_t NeedMinutes;
        RewardGoodFixed Reward;

        explicit TimeReward(const XElement& e) : NeedMinutes(GetInt(e, "NeedMinutes")), Reward(e) {}
    };

    explicit AttendanceInfo(const XElement& category);

    Array<int32_t> AttendanceRewardClassIds;
    int32_t MaxContinueDay = 0;
    RewardGoodFixed ContinueReward;
    std::vector<TimeReward> TimeRewards;  // by rising minutes
};

}  // namespace vyr
