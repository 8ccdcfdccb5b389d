// What home's buttons share while their content is locked, and when it opens.
#pragma once
#include <cstdint>

#include "data/enums/GameEnums.h"

namespace vyr {

constexpr int UnlockQueue = 9000;  // of the effect: above all

bool IsUnlockShownAtHome(OpenContentType content);  // the player has seen it open

}  // namespace vyr
