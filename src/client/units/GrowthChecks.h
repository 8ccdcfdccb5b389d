// Whether a unit or coach can grow now: the rules allow it, and the player can pay for it. Skills stand in
// SkillPlans.cpp.
#pragma once
#include "core/common/Collections.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class GrowthChecks {
  public:
    bool IsCanTierUpCheck(const UnitInstance& unit) const;
    bool IsCanEquipCheck(const UnitInstance& unit) const;  // what is missing is there, or can be made
    bool IsCanLevelUpCheck(const UnitInstance& unit) const;
    bool IsCanRankUpCheck(const UnitInstance& unit) const;
    bool IsCanRankUpCheck(const CoachInstance& coach) const;
    bool IsCanRankUpBuyPieceCheck(const UnitInstance& unit) const;  // after the missing pieces are bought
    bool IsCanRankUpBuyPieceCheck(const CoachInstance& coach) const;
    int32_t GetNeedPieceGold(const UnitInstance& unit, int32_t buyCount) const;  // -1: not so many are sold
    int32_t GetNeedPieceGold(const CoachInstance& coach, int32_t buyCount) const;

    bool IsCanSkillOpenCheck(const UnitInstance& unit) const;  // here and below: some skill of the unit
    bool IsCanSkillUpgradeCheck(const UnitInstance& unit) const;
    bool IsCanSkillLevelUpCheck(const UnitInstance& unit, bool useMasterPiece) const;

    // Skill -> level to which gold and pieces suffice, the rarest skills first; none when nobody owns it.
    Dict<int32_t, uint8_t> GetSkillLevelUpAutoDict(uint64_t unitId) const;
    bool CanSkillLevelUpLevel(uint64_t unitId) const;  // some skill is below its highest level
    bool CanSkillLevelUpPiece(uint64_t unitId) const;  // and has the pieces
    bool CanSkillLevelUpGold(uint64_t unitId) const;   // and the gold
};

}  // namespace vyr
