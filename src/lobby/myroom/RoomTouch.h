// What a finger on a room means: a short touch that stays where it is, or one that is held.
//
//   StartRoutine(_coTouch, CoRoomTouch(touchId, [this] { ShowNormal(); }));
#pragma once
#include <functional>

#include "engine/Routine.h"

namespace vyr {
using namespace engine;

Routine CoRoomTouch(int touchId, std::function<void()> click, std::function<void()> press = {});

}  // namespace vyr
