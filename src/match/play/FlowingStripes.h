// Slanting light strips that flow slowly over a ground.
#pragma once
#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

class FlowingStripes : public Widget {
  public:
    void Draw(const Brush& brush) const override;
};

}  // namespace vyr
