// Follows the window: when its shape changes, all that holds on to an edge of the screen goes with that edge,
// and what fills the screen fills it again. What code has moved meanwhile keeps its distance.
#pragma once
#include "engine/Engine.h"

namespace engine {

class WindowShape : public Service {
  public:
    void OnTouches() override;

  private:
    float _shape = 0;  // width to height; 0 before the first frame
};

}  // namespace engine
