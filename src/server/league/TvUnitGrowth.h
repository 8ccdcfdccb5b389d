// Live players of the league grow in their seasons, while their school wins, and keep what they have reached.
// Old seasons are played for it once: a few games at each step of the server, so that nobody waits for them.
// What has been counted is kept with the accounts, and counts as long as the tables stay the same.
#pragma once
#include "data/records/OnAirInstances.h"

namespace vyr {

class AccountStore;
class OnAirLeague;

void GrowTvUnits(OnAirLeague& league, AccountStore& accounts, DateTime now);  // in each step
std::vector<std::shared_ptr<VyrTvUnitStatInstance>> GetTvUnitStats(OnAirLeague& league, DateTime now);
int32_t GetTvUnitLevel(OnAirLeague& league, int32_t unitClassId, DateTime now);

}  // namespace vyr
