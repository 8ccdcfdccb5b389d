// Tells the player that a part of the game is not open yet, and names it in the log.
#pragma once
#include <string_view>

#include "data/enums/PopupType.h"
#include "data/enums/SceneType.h"

namespace vyr {

void NotOpenYet(SceneType scene);
void NotOpenYet(PopupType popup);
void NotOpenYet(std::string_view what);  // a tab or button of a screen that is there

}  // namespace vyr
