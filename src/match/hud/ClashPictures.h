// What is drawn of the clash of two cards beside the cards themselves.
#pragma once
#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

// A band in the colours of both sides, with a burst where the cards meet.
class ClashGround : public Widget {
  public:
    static constexpr float Lowered = 36;  // the burst, as the cards: there are marks above them
    void SetColors(Color left, Color right) { _left = left, _right = right; }
    void Draw(const Brush& brush) const override;

  private:
    Color _left = Color::Hex(0x225599), _right = Color::Hex(0xE5485B);
};

// Cracks over a card that has lost, or over its attribute.
class CardCrack : public Widget {
  public:
    void Draw(const Brush& brush) const override;
};

}  // namespace vyr
