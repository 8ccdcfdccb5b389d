// The stars that the player holds in the stage of a match, this one included.
#pragma once
#include "app/ports/BattlePort.h"
#include "data/records/StageInstances.h"

namespace vyr {

class StageStars {
  public:
    static StageClearInstance::Star Of(const BattleStart& battle);
};

}  // namespace vyr
