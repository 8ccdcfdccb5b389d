// The shapes of changes over time.
#pragma once
#include "core/common/EaseType.h"

namespace engine {

// How far a change has come after the part t of its time; both from 0 to 1, with overshooting where the shape
// has it. Of punch, easeShake and pingPong the end is where it began.
float Ease(EaseType type, float t);

}  // namespace engine
