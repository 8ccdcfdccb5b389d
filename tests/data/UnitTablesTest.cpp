#include <gtest/gtest.h>

#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "tables/LoadTables.h"

namespace vyr {

TEST(UnitTables, LoadTheFrozenSet) {
    LoadTables tables({"unit", "skill", "skillgoodtarget", "school", "equipment", "relation", "coach", "charm", "charmgroup",
                       "levelstat", "schoolcollection", "statbalance", "recipe", "skilllevelup", "unitskill", "unitgrowprice",
                       "charmlevelup", "randomskill", "randomunitpiece"});
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        EXPECT_GT(unit->GetGrowableStat(StatType::Power, 1, 1, 0), 0);
        EXPECT_FALSE(InfoManager::UnitSkillInfo().GetAllSkills(id).empty()) << id;
    }
}

}  // namespace vyr
