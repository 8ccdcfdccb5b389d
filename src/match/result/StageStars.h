// The stars that the player holds in the stage of a match, this one included.
#pragma once
#include "data/records/StageInstances.h"
#include "ui/ports/BattlePort.h"

namespace vyr {

class StageStars {
  public:
    static StageClearInstance::Star Of(const BattleStart& battle);
};

}  // namespace vyr
