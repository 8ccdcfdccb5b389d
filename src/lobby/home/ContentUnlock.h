// What home's buttons share while their content is locked, and when it opens.
#pragma once
#include <cstdint>

#include "data/enums/GameEnums.h"

namespace vyr {

constexpr int UnlockQueue = 3050;  // of the effect: above the buttons

bool IsUnlockShownAtHome(OpenContentType content);  // the player has seen it open

}  // namespace vyr
