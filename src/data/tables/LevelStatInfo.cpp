/*
 * Keeps a running total beside each growth step while loading, so growth up to one level is a
 * single lookup, and growth between two levels is a sum over steps. Elements must be in level
 * order, as no level number is read.
 */
#include "data/tables/LevelStatInfo.h"

namespace vyr {

void LevelStatInfo::SetData(const XElement& e) {
    LevelUps = Array<LevelUp>(Present);
    for (XElement child : e.Elements("LevelUp")) {
        LevelUp step;
        for (StatType stat : StatTypes) {
            int32_t points = GetInt(child, StatTypeNames[static_cast<size_t>(stat)].data());
            if (points != 0) step.Stats.Set(stat, points);
        }
        step.SkillPower = GetInt(child, "SkillPower");

        step.TotalStats = step.Stats;
        step.TotalSkillPower = step.SkillPower;
        // Steps of 5, 3 and 4 points get totals 5, 8 and 12.
        if (!LevelUps.empty()) {
            step.TotalStats.Add(LevelUps.back().TotalStats);
            step.TotalSkillPower = Sum(step.TotalSkillPower, LevelUps.back().TotalSkillPower);
        }
        LevelUps.push_back(step);
    }
}

StatMap<int32_t> LevelStatInfo::GetGrowStatsByLevelUp(int32_t beforeLevel, int32_t afterLevel) const {
    StatMap<int32_t> stats;
    // From level 3 to 5 this adds entries 2 and 3; beforeLevel must be at least 1.
    for (int32_t level = beforeLevel; level < afterLevel; level++) stats.Add(LevelUps[level - 1].Stats);
    return stats;
}

int32_t LevelStatInfo::GetGrowSkillPowerByLevelUp(int32_t beforeLevel, int32_t afterLevel) const {
    int32_t power = 0;
    for (int32_t level = beforeLevel; level < afterLevel; level++) power += LevelUps[level - 1].SkillPower;
    return power;
}

}  // namespace vyr
