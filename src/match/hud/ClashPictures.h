// What is drawn over the cards of a clash.
#pragma once
#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

// Cracks over a card that has lost, or over its attribute.
class CardCrack : public Widget {
  public:
    void Draw(const Brush& brush) const override;
};

}  // namespace vyr
