// What the popup of rewards congratulates on.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(PopupRewardType, int32_t, Normal, Attendance, NormalBuy = 4)

}  // namespace vyr
