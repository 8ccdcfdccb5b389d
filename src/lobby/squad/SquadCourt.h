// Our half of the court, seen from behind, with the net at its end.
#pragma once
#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

class SquadCourt : public Widget {
  public:
    void Draw(const Brush& brush) const override;

  private:
    void DrawFloor(const Brush& brush) const;
    void DrawNet(const Brush& brush) const;
};

}  // namespace vyr
