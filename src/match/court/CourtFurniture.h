// What stands beside a court: benches, the scorer's table, the referee's chair.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class CourtFurniture : public Component {
  public:
    void OnWake() override;
};

}  // namespace vyr
