// How a player follows the broadcast league.
#pragma once
#include "data/records/OnAirInstances.h"

namespace vyr {

struct Cheers : SerializeData {
    std::shared_ptr<OnAirBettingInstance> Bet = std::make_shared<OnAirBettingInstance>();  // season 0: none
    FIELDS(Bet)
};

}  // namespace vyr
