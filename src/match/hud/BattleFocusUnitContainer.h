// Portrait, health and buffs of the unit whose card is awaited.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleUnit;

class BattleFocusUnitContainer : public Component {
  public:
    void Init() {}
    void Set(BattleUnit& unit, int32_t schoolClassId) {}
    void Show() {}
    void Hide() {}
    void StartHide() {}
    void RefreshHealth() {}
};

}  // namespace vyr
