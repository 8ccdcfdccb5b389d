// Stops all touches while it is on, without showing anything.
#pragma once
#include <limits>

#include "engine/Component.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class TouchCover : public Component {
  public:
    void OnFor(float seconds);  // of real time, above all that shows; 0: off

    void OnWake() override;
    void OnStep() override;

  private:
    double _end = std::numeric_limits<double>::infinity();
    Beside<Panel> NAMED(_panel);
    Beside<TouchBox> NAMED(_touches);
};

}  // namespace vyr
