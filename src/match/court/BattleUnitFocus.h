// The ring below the unit whose skill cards are on the table, in the colour of its attribute.
#pragma once
#include "data/enums/GameEnums.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class ParticleEffect;
}

namespace vyr {
using namespace engine;

class BattleUnit;

class BattleUnitFocus : public Component {
  public:
    static Color GetAttributeColor(BattleAttribute attribute);

    void Init();
    void Show(const BattleUnit& unit);
    void Hide();
    void SetLock(bool isLock) { _isLock = isLock; }  // it is not shown any more

    void OnWake() override;
    void OnLateStep() override;

  private:
    Child<ParticleEffect> NAMED(_baseEffect, StartsOff);
    Child<ParticleEffect> NAMED(_glow, Inside(_baseEffect));         // of a colour of its own
    Children<ParticleEffect> NAMED(_rings, 2, Inside(_baseEffect));  // of the unit's
    Ref<const BattleUnit> _unit;
    bool _isLock = false;
};

}  // namespace vyr
