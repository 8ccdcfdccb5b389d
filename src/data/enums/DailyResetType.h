// What a new day brought: with the first of a week more begins anew.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(DailyResetType, int32_t, None, Day, Week)

}  // namespace vyr
