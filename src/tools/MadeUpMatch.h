// A match that nobody has played, for looking at its result: the player's squad against one of the league,
// with something done by everybody.
#pragma once
#include "match/result/BattleOutcome.h"

namespace vyr {

BattleOutcome MakeUpMatch(BattleType type, int32_t stageId);  // won; 0: without a stage

}  // namespace vyr
