// The ground of a card tells the grade: behind the portrait, and laid flat on the floor where a whole figure
// stands.
//
//   baseSprite->SetName(GradeGround::Below(unit.Type));
#pragma once
#include <string>

#include "data/enums/GameEnums.h"

namespace vyr::GradeGround {

inline std::string Behind(UnitType grade) { return "cha_base_type_" + EnumName(grade); }
inline std::string Below(UnitType grade) { return "cha_base_" + EnumName(grade); }

}  // namespace vyr::GradeGround
