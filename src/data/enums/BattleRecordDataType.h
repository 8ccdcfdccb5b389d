// What is counted of a unit in a match. Also the index of the counter.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(BattleRecordDataType, int32_t, None = -1, TryAttack, TryReceive, TryToss, ScoreBlock, ScoreAttack,
     ScoreService, Receive, AssistToss, SkillCounter, Fault, FaultHeadShot)

}  // namespace vyr
