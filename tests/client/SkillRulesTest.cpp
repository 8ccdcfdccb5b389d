/*
 * Checks which form of an upgradable skill a unit may use, depending on its rank, and which
 * direction id a skill carries. The league is given the skill table that is later read through
 * InfoManager.
 */
#include "client/rules/SkillRules.h"

#include <gtest/gtest.h>

#include "match/League.h"
#include "match/rules/VyrBattleUnitInstance.h"

namespace vyr {

// A unit plays the highest form of a skill that it is allowed, and no other.
TEST(SkillRules, LocksTheOtherFormOfASkill) {
    League league(
        {{"unitskill", R"(<UnitSkill UnitClassId="101" SkillClassId="11" NextSkillClassId="12" IsEnable="1"/>
                                    <UnitSkill UnitClassId="101" SkillClassId="12" NeedRank="2" IsEnable="1" CustomDirectionId="9"/>)"}});
    // Skill 12 needs rank 2, so ranks 0 and 1 leave 11 open, and 2 and 3 open 12. The rank is
    // stored under the first form, 11.
    for (auto [rank, open] : std::map<uint8_t, int32_t>{{0, 11}, {1, 11}, {2, 12}, {3, 12}}) {
        VyrBattleUnitArg arg;
        arg.ClassId = 101;
        arg.Level = 1;
        arg.DbId = 1;
        arg.SkillRankOpens.Add(11, rank);
        VyrBattleUnitInstance unit;
        unit.Set(arg);
        // One of the two forms has to be locked and the other open at each rank.
        for (int32_t skill : {11, 12})
            EXPECT_EQ(SkillRules::IsLockedSkillByUpgrade(unit, skill), skill != open)
                << int(rank) << " " << skill;
    }
    const UnitSkillInfo& skills = InfoManager::UnitSkillInfo();
    EXPECT_EQ(SkillRules::GetSkillDirectionId(skills.GetSkill(101, 12)), 9);
    // A skill without its own direction gives 0, and so does a null skill.
    EXPECT_EQ(SkillRules::GetSkillDirectionId(skills.GetSkill(101, 11)), 0);
    EXPECT_EQ(SkillRules::GetSkillDirectionId(nullptr), 0);
}

}  // namespace vyr
