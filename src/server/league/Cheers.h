// How a player follows the broadcast league: bets on the day's main game.
#pragma once
#include "data/records/OnAirInstances.h"
#include "server/KeptFields.h"

namespace vyr {

struct Cheers : SerializeData {
    std::shared_ptr<OnAirBettingInstance> Bet = std::make_shared<OnAirBettingInstance>();  // season 0: none
    KEPT_FIELDS(1, Bet)
};

}  // namespace vyr
