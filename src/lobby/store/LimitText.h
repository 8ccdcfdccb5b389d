// How often something can still be bought: "Weekly 2/3".
#pragma once
#include <string>

#include "data/enums/GameEnums.h"

namespace vyr {

std::string LimitText(ResetType reset, int32_t left, int32_t most);

}  // namespace vyr
