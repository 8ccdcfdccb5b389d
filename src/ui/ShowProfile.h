// Opens another player's profile over whatever is open. Lists tell nothing of the player himself.
#pragma once
#include <cstdint>

namespace vyr {

void ShowProfile(uint32_t playerId, bool isBot = false);

}  // namespace vyr
