#include "client/rules/SkillRules.h"

#include "match/rules/VyrBattleUnitInstance.h"

namespace vyr {

int32_t SkillRules::GetSkillDirectionId(const UnitSkillInfo::SkillData* skill) {
    if (!skill) return 0;
    return skill->CustomDirectionId > 0 ? skill->CustomDirectionId : skill->Info->DirectionId;
}

bool SkillRules::IsLockedSkillByUpgrade(const VyrBattleUnitInstance& unit, int32_t skillClassId) {
    const UnitSkillInfo::SkillData& skill = unit.GetSkill(skillClassId);
    int32_t rankOpen = unit.GetSkillRankOpen(skill.OriginSkillClassId);
    if (skill.NextSkillClassId > 0 && rankOpen >= unit.GetSkill(skill.NextSkillClassId).NeedRank) return true;
    return skill.OriginSkillClassId != skillClassId && rankOpen < skill.NeedRank;
}

}  // namespace vyr
