// The camera of a screen's interface: 1080 units from the lower to the upper edge, the origin in the middle.
// A picture below it covers what other screens have drawn.
#pragma once
#include "engine/world/Camera.h"

namespace vyr {
using namespace engine;

class InterfaceCamera : public Camera {
  public:
    InterfaceCamera();  // places are worked out before anything wakes
    void OnWake() override;
};

}  // namespace vyr
