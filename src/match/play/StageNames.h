// How the stage of a match is called before and after it.
#pragma once
#include <string>

#include "ui/ports/BattlePort.h"

namespace vyr {

// "2-3", with the number in the event, the dungeon or the act; empty for a stage of none.
std::string GetStageNumber(const BattleStart& battle);
std::string GetStageName(const BattleStart& battle);  // empty outside the stages

}  // namespace vyr
