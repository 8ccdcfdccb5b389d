// Which experience potions to use for a wanted gain. Counts are by potion, the smallest one first.
#pragma once
#include <array>
#include <cstdint>

#include "data/records/RecordNames.h"

namespace vyr {

class PotionPlans {
  public:
    using PotionCounts = std::array<int32_t, 4>;

    static int32_t GetPotionPower(int32_t potionClassId);  // with the clan's bonus
    static int32_t GetPotionPowerByPotionIdx(int32_t potionIdx);
    static bool IsCanLevelUp(const UnitInstance& unit);  // the player's potions suffice for the next level
    static PotionCounts GetUsePotionCount(int32_t totalExp, bool useSmall);
    static PotionCounts GetUseSmallPotionCountLeastWaste(int32_t totalExp);
};

}  // namespace vyr
