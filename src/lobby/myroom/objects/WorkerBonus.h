// Who makes more than others at a piece of furniture.
#pragma once
#include <vector>

#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

struct WorkerBonus {
    using Work = MyRoomObjectInfo::CoolTimeRewardData;

    static bool IsAny(const Work& work);
    static int32_t CurrentSchool();  // whose members do; 0: none
    // The coaches, then the players, the rare ones first.
    static std::vector<RewardGoodFixed> WhoIsGoodAt(const Work& work);
};

}  // namespace vyr
