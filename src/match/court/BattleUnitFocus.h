// The ring below the unit whose skill cards are on the table, in the colour of its attribute.
#pragma once
#include "engine/Component.h"

namespace engine {
class ParticleEffect;
}

namespace vyr {
using namespace engine;

class BattleUnit;

class BattleUnitFocus : public Component {
  public:
    void Init();
    void Show(const BattleUnit& unit);
    void Hide();
    void SetLock(bool isLock) { _isLock = isLock; }  // it is not shown any more

    void OnWake() override;

  private:
    Child<ParticleEffect> NAMED(_baseEffect, StartsOff);
    Child<ParticleEffect> NAMED(_glow, Inside(_baseEffect));         // of a colour of its own
    Children<ParticleEffect> NAMED(_rings, 2, Inside(_baseEffect));  // of the unit's
    bool _isLock = false;
};

}  // namespace vyr
