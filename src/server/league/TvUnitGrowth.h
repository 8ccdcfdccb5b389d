// Live players of the league grow in their seasons, while their school wins, and keep what they have reached.
// Old seasons are played for it once: a game at each step of the server, so that nobody waits for them.
#pragma once
#include "data/records/OnAirInstances.h"

namespace vyr {

class OnAirLeague;

void GrowTvUnits(OnAirLeague& league, DateTime now);  // by one game, if one is missing
std::vector<std::shared_ptr<VyrTvUnitStatInstance>> GetTvUnitStats(OnAirLeague& league, DateTime now);
int32_t GetTvUnitLevel(OnAirLeague& league, int32_t unitClassId, DateTime now);

}  // namespace vyr
