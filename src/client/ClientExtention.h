// Small rules of the client that many screens share.
#pragma once
#include "data/tables/RewardGood.h"
#include "data/tables/UnitSkillInfo.h"

namespace vyr {

class GachaInfo;
class VyrBattleUnitInstance;

namespace ClientExtention {

// How that skill of a unit is staged: a row of SkillDirectionInfo; 0 for none.
int32_t GetSkillDirectionId(const UnitSkillInfo::SkillData* skill);

// A skill is locked when the unit has its upgrade already, or is not allowed it yet.
bool IsLockedSkillByUpgrade(const VyrBattleUnitInstance& unit, int32_t skillClassId);

// All goods of a draw in the order in which they are listed. A pick-up index below 0 stands for none.
struct GachaChance {
    bool IsPickUp;
    double Percent;
};
Dict<RewardType, GachaChance> MakeAllProbabilityPercents(const GachaInfo& gachaInfo, int32_t pickUpIndex);

}  // namespace ClientExtention
}  // namespace vyr
