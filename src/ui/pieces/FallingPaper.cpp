/*
 * Each step moves one wrapped fraction on and places both sheets from it alone, so no frame
 * depends on where they stood before.
 */
#include "ui/pieces/FallingPaper.h"

#include <algorithm>
#include <cmath>

#include "engine/Clock.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::FallingPaper)

namespace vyr {

void FallingPaper::OnStep() {
    constexpr float FallSeconds = 3;
    _fallen = std::fmod(_fallen + Clock::RealDelta() / FallSeconds, 1.0f);
    Place();
}

void FallingPaper::Place() {
    constexpr float Width = 2400, Height = 1080, Sway = 12, FullCircle = 6.2831853f;
    Rect screen = _screen->Area();
    float scale = std::max({1.0f, screen.width / Width, screen.height / Height});
    float x = screen.x + screen.width / 2 + Sway * std::sin(_fallen * FullCircle);
    float y = screen.y + screen.height / 2 - _fallen * Height * scale;
    for (int i = 0; i < sheets.Count(); i++) {
        sheets[i].SetSize(Width * scale, Height * scale);
        // The second sheet stands one height above the first, so it is in the first one's starting
        // place just when _fallen wraps to 0.
        sheets[i].GetObject()->SetLocalPosition({x, y + float(i) * Height * scale, 0});
    }
}

}  // namespace vyr
