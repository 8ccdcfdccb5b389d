// What home's buttons share while their content is locked, and when it opens.
#pragma once
#include <cstdint>
#include <functional>

#include "data/enums/GameEnums.h"
#include "engine/Ref.h"
#include "engine/Routine.h"

namespace engine {
class Object;
}

namespace vyr {
using namespace engine;

bool IsUnlockShownAtHome(OpenContentType content);  // the player has seen it open

// The content opens: an effect at its button, and amid it the lock goes.
Routine CoPlayUnlock(int32_t effect, Ref<Object> place, std::function<void()> unlock);

}  // namespace vyr
