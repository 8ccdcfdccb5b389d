// Playing the same stage once more.
#pragma once
#include "ui/ports/BattlePort.h"

namespace vyr {

struct BattleOutcome;

class StageRetry {
  public:
    // The squad screen, whose start button enters the stage again; unless the player lacks something, and
    // hears what.
    static void GoToSquad(const BattleOutcome& won);
    static void GoToSquadAfterDefeat(const BattleOutcome& lost);  // a day dungeon was not counted as a try

    static void Start(const BattleStart& played);
};

}  // namespace vyr
