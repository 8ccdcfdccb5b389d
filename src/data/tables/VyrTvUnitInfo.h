// Units of the broadcast league: in which seasons they grow, and how far.
#pragma once
#include "core/common/CommonBases.h"

namespace vyr {

class VyrTvUnitInfo : public CommonInfo {
  public:
    CLASS_ENUM(LevelUp, int32_t, None, TeamStreakWin)

    int8_t MaxLevel = 0;
    uint32_t StartSeasonId = 0;  // both ends included
    uint32_t EndSeasonId = 0;
    LevelUp LevelUpType{};
    int32_t TypeValue = 0;

    bool HasEnd() const { return EndSeasonId < 999; }  // that stands for none
    bool IsContainSeason(uint32_t seasonId) const {
        return StartSeasonId <= seasonId && seasonId <= EndSeasonId;
    }

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
