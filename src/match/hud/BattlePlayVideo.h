// A short film over the match, once on each device. It always ends.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleManager;

class BattlePlayVideo : public Component {
  public:
    void Init(BattleManager& manager) {}
    void Show(int32_t id) {}
    bool IsPlay() const { return false; }
};

}  // namespace vyr
