// Playing the same stage once more.
#pragma once
#include "app/ports/BattlePort.h"

namespace vyr {

class StageRetry {
  public:
    // The squad screen, whose start button enters the stage again; unless the player lacks something, and
    // hears what.
    static void GoToSquad(const BattleStart& played);
    static void GoToSquadAfterDefeat(const BattleStart& played);  // a day dungeon was not counted as a try

    static void Start(const BattleStart& played);
};

}  // namespace vyr
