// What can be won in a stage, in the order in which it is shown: first what the first win and the first three
// stars bring, then what each match may.
#pragma once
#include <vector>

#include "core/common/Enum.h"
#include "data/tables/RewardGood.h"

namespace vyr {
using namespace engine;

class StageInfo;

ENUM(StageClearRewardStarType, int32_t, OneStar, AllStar, Normal)

struct StageReward {
    RewardGoodFixed Good;
    StageClearRewardStarType StarType{};
    bool IsCountShown = false;  // not where it depends on luck
};

std::vector<StageReward> RewardsOf(const StageInfo& stage);

}  // namespace vyr
