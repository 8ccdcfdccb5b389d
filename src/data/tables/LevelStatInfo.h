// How stats and skill power grow with the level of a unit or of a skill. Each row is one curve.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/StatMap.h"

namespace vyr {

class LevelStatInfo : public CommonInfo {
  public:
    struct LevelUp {
        StatMap<int32_t> Stats;       // what this step adds
        StatMap<int32_t> TotalStats;  // what all steps up to this one add
        int32_t SkillPower = 0;
        int32_t TotalSkillPower = 0;
    };

    Array<LevelUp> LevelUps;  // entry k leads from level k + 1 to k + 2

    // A level beyond the last step is an IndexError.
    int32_t GetTotalGrowStatsForCurrentLevel(StatType statType, int32_t currentLevel) const {
        return currentLevel < 2 ? 0 : LevelUps[currentLevel - 2].TotalStats.Get(statType);
    }
    int32_t GetTotalGrowSkillPowerForCurrentLevel(int32_t currentLevel) const {
        return currentLevel < 2 ? 0 : LevelUps[currentLevel - 2].TotalSkillPower;
    }
    StatMap<int32_t> GetGrowStatsByLevelUp(int32_t beforeLevel, int32_t afterLevel) const;
    int32_t GetGrowSkillPowerByLevelUp(int32_t beforeLevel, int32_t afterLevel) const;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
