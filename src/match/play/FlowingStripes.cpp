/*
 * Fills the widget's area with slanted bands that drift to the right with the real-time clock.
 */
#include "match/play/FlowingStripes.h"

#include <cmath>

#include "engine/Clock.h"
#include "engine/widgets/Brush.h"

COMPONENT(vyr::FlowingStripes)

namespace vyr {

void FlowingStripes::Draw(const Brush& brush) const {
    constexpr float term = 264, width = 132, slant = 0.33f, speed = 24;
    Rect area = Area();
    // At 24 a second the shift wraps at 264, one full period, so the pattern repeats every 11
    // seconds without a jump.
    float lean = slant * area.height, shift = static_cast<float>(std::fmod(Clock::RealTime() * speed, term));
    for (float x = area.x - lean - term + shift; x < area.x + area.width; x += term) {
        glm::vec2 corners[] = {{x, area.y},
                               {x + width, area.y},
                               {x + width + lean, area.Top()},
                               {x + lean, area.Top()}};
        brush.To.Polygon(brush.DrawOrder, brush.On, corners, brush.Tint);
    }
}

}  // namespace vyr
