// Stops all touches while it is on, without showing anything.
#pragma once
#include "engine/Component.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class TouchCover : public Component {
  public:
    void OnWake() override;

  private:
    Beside<Panel> NAMED(_panel);
    Beside<TouchBox> NAMED(_touches);
};

}  // namespace vyr
