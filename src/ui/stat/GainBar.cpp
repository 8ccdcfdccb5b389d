/*
 * Draws the bar and then, right after its filled part, the gain in mint.
 */
#include "ui/stat/GainBar.h"

#include <algorithm>

#include "engine/look/Gauges.h"
#include "engine/widgets/Brush.h"

COMPONENT(vyr::GainBar)

namespace vyr {

void GainBar::Draw(const Brush& brush) const {
    ProgressBar::Draw(brush);
    if (_gain <= 0) return;
    Rect gained = Area();
    gained.x += gained.width * Value();
    // Cut at the end of the bar: at 0.8 a gain of 0.5 fills only 0.2.
    gained.width *= std::min(_gain, 1 - Value());
    Brush own = brush;
    own.Tint = Color{1, 1, 1, brush.Tint.a};
    FillBar(own, Area(), gained, LookTint::Mint);
}

}  // namespace vyr
