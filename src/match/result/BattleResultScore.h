// The two sides of a lost match with the points of its last set: "Garam  19 : 25  Danbi".
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleResultTeam;

class BattleResultScore : public Component {
  public:
    Child<BattleResultTeam> NAMED(myTeam);
    Child<BattleResultTeam> NAMED(enemyTeam);
};

}  // namespace vyr
