// The parts and animations of figures, and the names of their animation states. All members of an
// enumeration: EnumMembers<UnitAniType>().
#pragma once
#include "data/enums/UnitAniType.h"

namespace vyr {

ENUM(UnitPartType, int32_t, Hair, Body, Face, Cloth, Number, Eye)
ENUM(ExtraUnitAniType, int32_t, None, Idle, Action_1, Action_2, Action_3)
ENUM(RefereeAniType, int32_t, None, Idle, ReadyServe_1, ReadyServe_2, Ball_In, Ball_Out, TouchOut, Score_1,
     Score_2)

namespace VyrClientEnums {

// By the value of the member, in small letters: UnitAniNames()[4] is "walk".
const std::vector<std::string>& UnitAniNames();
const std::vector<std::string>& ExtraUnitAniNames();
const std::vector<std::string>& RefereeAniNames();

constexpr bool IsLoopingAni(UnitAniType type) {
    return type == UnitAniType::Wait || type == UnitAniType::Run || type == UnitAniType::RunBack;
}

// ---- nobody uses these so far ----

const std::vector<std::string>& UnitPartNames();

}  // namespace VyrClientEnums
}  // namespace vyr
