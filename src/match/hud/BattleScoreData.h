// How the last point came about.
#pragma once
#include <cstdint>

#include "core/common/Enum.h"

namespace vyr {
using namespace engine;

ENUM(BattleScoreType, int32_t, None, Attack, ServiceAce, BlockOut, AttackBlock, AttackNet, AttackLineOut,
     ServiceNet, ServiceLineOut)

struct BattleScoreData {
    BattleScoreType Type{};
    uint32_t UnitId = 0;  // whose merit or fault it was
    int32_t UseSkillClassId = 0;

    void Set(BattleScoreType type, uint32_t unitId, int32_t useSkillClassId) {
        *this = {type, unitId, useSkillClassId};
    }
    // Whether the unit's own team gets the point.
    static constexpr bool IsAddScoreType(BattleScoreType type) {
        return type >= BattleScoreType::Attack && type <= BattleScoreType::AttackBlock;
    }
};

}  // namespace vyr
