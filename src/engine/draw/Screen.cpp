/*
 * Fixes the picture at 1280 by 720, with SafeArea covering all.
 */
#include "engine/draw/Screen.h"

namespace engine {

int Screen::Width() { return 1280; }
int Screen::Height() { return 720; }
Rect Screen::SafeArea() { return {0, 0, float(Width()), float(Height())}; }

}  // namespace engine
