// What the stars of a stage are given for.
#pragma once
#include "core/common/CommonBases.h"

namespace vyr {

class StageClearStarInfo : public CommonInfo {
  public:
    CLASS_ENUM(ClearStarType, int32_t, None, Always, SetWin, FinalScore, UseGroupCoach, UseGroupUnit,
               UseUnitAttribute, UseUnitSchool, UseKeyUnitGroup, UseKeyUnitAttribute, UseKeyUnitSchool,
               WinWithScoreGap, WinWithLostPoint, OverServiceAce, OverBlockSuccess, OverReceiveSuccess,
               OverAssist, OverContinualScore, OverHeadShot, OnlyUnitAttribute, OnlyUnitSchool,
               OverScoreUseSkillGoodTarget, OverUseSkillGoodTarget, OverUseSkillGroup, OverChangeUnit,
               ExceptPositions, IncludePositions, IncludeUnitType, DifferentSchoolUnit, OverTeamAtk,
               OverTeamDef, ClearWithAutoPlay, ClearWithFastMode, ClearWithCameraIndex)

    ClearStarType Type{};
    int32_t TypeValue = 0;
    int32_t TypeValue2 = 0;

    // The list of those types that have one in place of TypeValue; of the others none.
    const Array<int32_t>& GetCustomTypeValue() const { return _customTypeValue; }

  protected:
    void SetData(const XElement& e) override;

  private:
    Array<int32_t> _customTypeValue;
};

}  // namespace vyr
