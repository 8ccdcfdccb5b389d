// What a gacha can give, and what it costs now. Today's prices stand in GachaToday.cpp, the rewards for
// points in GachaMileage.cpp.
#pragma once
#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class GachaInfo;

class GachaRules {
  public:
    // All goods of a draw in the order in which they are listed. A pick-up index below 0 stands for none.
    struct GachaChance {
        bool IsPickUp;
        double Percent;
    };
    static Dict<RewardType, GachaChance> MakeAllProbabilityPercents(const GachaInfo& gachaInfo,
                                                                    int32_t pickUpIndex);

    static bool IsFreeGacha(const GachaScheduleInstance& schedule, DateTime now);
    // The next reward for points, and the points it takes; none and a number out of reach after the last.
    static RewardGoodFixed GetGachaNextMileageReward(uint32_t scheduleId);
    static int32_t GetGachaNextMileageRewardPoint(uint32_t scheduleId);

    // ---- nobody uses these so far ----

    static bool IsDiscountBillingGacha(const GachaScheduleInstance& schedule, DateTime now);
};

}  // namespace vyr
