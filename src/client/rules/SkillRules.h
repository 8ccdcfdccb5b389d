// The skills of a unit: which it has, which it can learn or raise now, and how they are staged.
#pragma once
#include <vector>

#include "data/records/RecordNames.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/UnitSkillInfo.h"

namespace vyr {

class UnitInfo;
class VyrBattleUnitInstance;

class SkillRules {
  public:
    using Skills = std::vector<const UnitSkillInfo::SkillData*>;
    using UnitSkillType = UnitSkillInfo::UnitSkillType;

    static Skills GetUnitSkillList(const UnitInfo& info, UnitSkillType type);
    static Skills GetUnitSkillList(const UnitInfo& info, UnitSkillType type, SkillInfo::SkillType skillType);
    static Skills GetCurrentUnitSkillList(const UnitInstance& unit, UnitSkillType type,
                                          SkillInfo::SkillType skillType);  // the forms it has reached
    // None when no form belongs to the rank that the unit has opened.
    static const UnitSkillInfo::SkillData* GetCurrentSkill(const UnitInstance& unit,
                                                           int32_t originSkillClassId);

    static bool IsCanSkillOpen(const UnitInstance& unit, int32_t skillClassId);
    static bool IsCanSkillLevelUp(const UnitInstance& unit, int32_t skillClassId, int32_t originSkillClassId,
                                  bool useMasterPiece);
    static bool IsNextSkillOpen(const UnitInstance& unit, const UnitSkillInfo::SkillData& skill);
    static const SkillLevelUpInfo::PriceData* LevelUpNeedPrice(const SkillInfo& skill, int32_t level);
    // A skill is locked when the unit has its upgrade already, or is not allowed it yet.
    static bool IsLockedSkillByUpgrade(const VyrBattleUnitInstance& unit, int32_t skillClassId);

    // How that skill of a unit is staged: a row of SkillDirectionInfo; 0 for none.
    static int32_t GetSkillDirectionId(const UnitSkillInfo::SkillData* skill);
    static HashSet<int32_t> GetUnfavorableSkillGroupIds(const SkillInfo& info);  // it does badly against them

    // ---- nobody uses these so far ----

    static Skills GetOriginUnitSkillList(const UnitInstance& unit, UnitSkillType type,
                                         SkillInfo::SkillType skillType);  // first forms
};

}  // namespace vyr
