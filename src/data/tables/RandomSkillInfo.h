// Turns a random skill piece into the piece of one skill for one group of units.
#pragma once
#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"

namespace vyr {

struct RewardType;

inline bool IsRandomSkillPiece(GoodType type) {
    return type >= GoodType::RandomSkillPiece_T1 && type <= GoodType::RandomSkillPiece_T4;
}

class RandomSkillInfo {
  public:
    // By rarity.
    using Ids = Dict<uint8_t, HashSet<int32_t>>;

    Dict<int32_t, Ids> SchoolUnitGroupIds;  // of each school: the unit groups that have a skill of a rarity
    Dict<int32_t, Ids> UnitGroupSkillIds;   // of each unit group: the skills

    RandomSkillInfo& Init();
    // The first value is a school, the second a unit group, 0 standing for any.
    RewardType MakeRandomSkillPieceResult(GoodType type, int32_t typeValue, int32_t typeValue2) const;

  private:
    int32_t PickSchool(GoodType type, uint8_t rarity) const;
};

}  // namespace vyr
