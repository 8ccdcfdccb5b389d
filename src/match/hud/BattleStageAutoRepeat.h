// Plays the same stage again and again: the switch for it, and how often it was played.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleManager;

class BattleStageAutoRepeat : public Component {
  public:
    void Init(BattleManager& manager) {}
    void Show() {}
    void Hide() {}
};

}  // namespace vyr
