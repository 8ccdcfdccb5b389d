// How a player follows the broadcast league: bets on the day's main game, and what its units are worth.
#pragma once
#include "data/records/OnAirInstances.h"
#include "server/KeptFields.h"

namespace vyr {

class OnAirLeague;

struct Cheers : SerializeData {
    std::shared_ptr<OnAirBettingInstance> Bet = std::make_shared<OnAirBettingInstance>();  // season 0: none
    KEPT_FIELDS(1, Bet)
};

// Units of the league grow while their school wins. Each season begins anew.
std::vector<std::shared_ptr<VyrTvUnitStatInstance>> GetTvUnitStats(OnAirLeague& league, DateTime now);
int32_t GetTvUnitLevel(OnAirLeague& league, int32_t unitClassId, DateTime now);

}  // namespace vyr
