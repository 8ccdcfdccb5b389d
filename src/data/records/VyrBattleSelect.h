// The card that was chosen for a contact, and a team's special attack that is still to come.
#pragma once
#include <cstdint>
#include <string>

namespace vyr {

struct VyrBattleSelect {
    uint32_t UnitId = 0;
    int32_t SkillClassId = 0;
    uint32_t TargetId = 0;

    std::string ToString() const {
        return "UnitId:" + std::to_string(UnitId) + ", SkillClassId:" + std::to_string(SkillClassId) +
               ", TargetId:" + std::to_string(TargetId);
    }
};

struct VyrBattleSpecialAttack {
    uint32_t NextAttackUnitId = 0;
    int32_t AttackSkillClassId = 0;
    bool IsStarted = false;

    void Set(uint32_t nextAttackUnitId, int32_t attackSkillClassId) {
        *this = {nextAttackUnitId, attackSkillClassId, false};
    }
    void StartSkill() { IsStarted = true; }
    void Clear() { *this = {}; }
};

}  // namespace vyr
