// The net, which swings where the ball hits it.
#pragma once
#include <glm/vec3.hpp>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleNet : public Component {
  public:
    void PlayNet(glm::vec3 ballPosition);
    void StopNet();
};

}  // namespace vyr
