// What an answer of the server gives the player, against what he had before it.
#pragma once
#include <vector>

#include "client/RewardGoodShowData.h"
#include "core/common/Collections.h"

namespace vyr {

struct Gains {
    std::vector<RewardGoodShowData> Goods;  // the lines to show
    // By the id of the unit or coach.
    Dict<uint64_t, int32_t> UnitExp;
    Dict<uint64_t, int32_t> CoachExp;
    Dict<uint64_t, int32_t> UnitFanCoin;
    Dict<uint64_t, uint64_t> UnitFanTotal;

    // Of another answer that is shown together with this one: one line for each good.
    void AddGoods(const std::vector<RewardGoodShowData>& goods);
};

}  // namespace vyr
