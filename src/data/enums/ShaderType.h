// The ways in which models are drawn.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(ShaderType, int32_t, None, VyrInvenUnit = 7, VyrFurniture, VyrGachaUnit, VyrMyRoomObject = 18,
     VyrMyRoomUnit)

}  // namespace vyr
