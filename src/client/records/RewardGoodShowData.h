// A line of a list of gains, as the player sees it.
#pragma once
#include "data/tables/RewardGood.h"

namespace vyr {

struct RewardGoodShowData {
    RewardGoodFixed Reward;
    bool IsMail = false;  // it came by mail

    friend bool operator==(const RewardGoodShowData&, const RewardGoodShowData&) = default;
};

}  // namespace vyr
