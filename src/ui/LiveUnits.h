// Players of the broadcast league rise with its days, and what they cost rises with them.
#pragma once
#include <functional>

namespace vyr {

// Asks how far they have come, if the league has a new day. Without the league they are as they were.
void RefreshLiveUnits(std::function<void(bool isSignedIn)> end);

}  // namespace vyr
