// One line of a list of gained goods, as the player sees it.
#pragma once
#include "data/tables/RewardGood.h"

namespace vyr {

struct RewardGoodShowData {
    RewardGoodFixed Reward;
    bool IsMail = false;  // it went to the mailbox

    friend bool operator==(const RewardGoodShowData&, const RewardGoodShowData&) = default;
};

}  // namespace vyr
