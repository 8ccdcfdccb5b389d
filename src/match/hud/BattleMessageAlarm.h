// Short messages on plates.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleMessageAlarm : public Component {
  public:
    void Init() {}
    void ShowScore(int32_t unitClassId) {}
};

}  // namespace vyr
