// One flight of the ball.
#pragma once
#include "match/rules/ValueRecord.h"

namespace vyr {

struct VyrBattleBallData {
    uint32_t FromUnitId = 0;
    uint32_t ToUnitId = 0;         // 0: it goes to nobody
    int32_t Seed = 0;              // for what is shown of the flight: every screen shows the same
    int32_t NextForceSkill = 0;    // the next contact has to use it; 0: free
    int32_t LastSkillClassId = 0;  // used for this contact; 0: none

    VALUE_FIELDS(FromUnitId, ToUnitId, Seed, NextForceSkill, LastSkillClassId)
};

}  // namespace vyr
