// Small rules of the client that many screens share.
#pragma once
#include "data/tables/UnitSkillInfo.h"

namespace vyr {

class VyrBattleUnitInstance;

namespace ClientExtention {

// How that skill of a unit is staged: a row of SkillDirectionInfo; 0 for none.
int32_t GetSkillDirectionId(const UnitSkillInfo::SkillData* skill);

// A skill is locked when the unit has its upgrade already, or is not allowed it yet.
bool IsLockedSkillByUpgrade(const VyrBattleUnitInstance& unit, int32_t skillClassId);

}  // namespace ClientExtention
}  // namespace vyr
