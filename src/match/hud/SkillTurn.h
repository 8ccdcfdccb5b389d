// The moment in which a unit may play a skill: for its cards, or for who chooses without them.
#pragma once
#include "data/tables/SkillInfo.h"
#include "engine/Ref.h"
#include "match/rules/SkillUsability.h"

namespace vyr {

class BattleUnit;

struct SkillTurn {
    Ref<BattleUnit> Unit;
    SkillInfo::SkillType Type{};
    BallState Ball;
    int32_t TutorialSkillClassId = 0;  // the only card that may be taken; 0: any
    int32_t LastSkillClassId = 0;      // of the opponent: some cards counter it; 0: none
    float ShowTime = 0;                // seconds of match time for the choice; 0: without a countdown
    float StartDelay = 0;              // real seconds until they run
    uint32_t TargetUnitId = 0;         // of a special that was chosen automatically; 0: none
};

}  // namespace vyr
