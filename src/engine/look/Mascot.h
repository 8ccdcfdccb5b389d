// The game's mascot: a ball with a face, a headband, arms and legs.
#pragma once
#include "engine/draw/Color.h"

namespace engine {

struct Brush;

void DrawMascot(const Brush& brush, Rect area);  // as large as fits

}  // namespace engine
