// A unit's skill as a card that meets the other side's card.
#pragma once
#include <cstdint>

namespace vyr {

struct SkillCardArg {
    uint32_t UnitId = 0;
    int32_t UnitClassId = 0;  // 0: no card
    int32_t SkillClassId = 0;
    int32_t SkillLevel = 0;
};

}  // namespace vyr
