// What the server is asked for before a screen opens, so that it finds everything when it stands. Screens
// that are not named in the table open at once.
#pragma once
#include <functional>

#include "data/enums/SceneType.h"

namespace vyr {

class SceneSteps {
  public:
    // One of the two is called. Where going on makes no sense, the player is told to restart instead.
    static void Check(SceneType scene, std::function<void()> next, std::function<void()> fail);
};

}  // namespace vyr
