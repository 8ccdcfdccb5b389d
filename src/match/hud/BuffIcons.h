// The signs of what works on a unit, beside its name and in its card.
#pragma once
#include "engine/Component.h"

namespace engine {
class Picture;
}

namespace vyr {
using namespace engine;

class BattleUnitBuffManager;

// As many as there is room for; answers how many show.
int ShowBuffIcons(const Children<Picture>& pictures, const BattleUnitBuffManager& buffs);

}  // namespace vyr
