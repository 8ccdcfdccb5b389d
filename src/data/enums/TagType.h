// What a tagged object is.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(TagType, int32_t, None, RaycastUI, MyHomeUnit, BattleUnit, MyRoomObject, MyRoomSpace, MyRoomOperator)

}  // namespace vyr
