/*
 * Turns the place of the finger on its touch box into the value of a progress bar, and draws a
 * thin bar with a round knob. Presses and drags both end in Follow, which leaves cutting, rounding
 * to steps and the Changed event to SetValue.
 */
#include "engine/widgets/Slider.h"

#include <algorithm>

#include "engine/draw/BoxLook.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/look/Gauges.h"
#include "engine/widgets/Brush.h"

COMPONENT(engine::Slider)

namespace engine {

TouchBox& Slider::Touches() const { return *_touches; }

void Slider::OnWake() {
    _touches->SetPassesDrag(false);
    _touches->Pressed.Add([this](TouchBox&, bool isPressed) {
        // A press alone already moves the value; a release leaves it as it is.
        if (isPressed) Follow();
    });
    _touches->Dragged.Add([this](TouchBox&, glm::vec2) { Follow(); });
}

void Slider::Follow() {
    glm::vec2 place = Input::PlaceOn(*GetObject(), Input::FingerOn(*_touches));
    Rect area = Area();
    bool isUpright = Direction() == FillDirection::Vertical;
    float part = isUpright ? (place.y - area.y) / area.height : (place.x - area.x) / area.width;
    // Reversed, a finger at 0.2 of the length means 0.8. Places beyond the ends are cut by
    // SetValue.
    SetValue(IsReversed() ? 1 - part : part);
}

void Slider::Draw(const Brush& brush) const {
    Rect part = FilledPart(), area = Area();
    bool isUpright = Direction() == FillDirection::Vertical;
    // An area of 200 x 40 gives a knob of 40, a bar 16 thick and 12 free on either side of it.
    float wide = std::min(isUpright ? area.width : area.height, 48.0f), thin = wide * 0.4f,
          side = (wide - thin) / 2;
    Rect bar = isUpright ? Rect{area.x + side, area.y, thin, area.height}
                         : Rect{area.x, area.y + side, area.width, thin};
    // FilledPart spans the whole thickness of the area, so it is cut down to the thin bar.
    DrawBar(brush, bar, Intersect(part, bar), LookTint::Sky);
    // The knob stays where it can be touched.
    float x = std::clamp((IsReversed() ? part.x : part.Right()) - wide / 2, area.x, area.Right() - wide),
          y = std::clamp((IsReversed() ? part.y : part.Top()) - wide / 2, area.y, area.Top() - wide);
    // The knob is centred on the end of the fill until clamped: with a width of 200 and a knob of
    // 40, the full value would put x at 180, and it stays at 160.
    Rect knob = isUpright ? Rect{area.x + (area.width - wide) / 2, y, wide, wide}
                          : Rect{x, area.y + (area.height - wide) / 2, wide, wide};
    static constexpr BoxLook look{.Upper = Color::Hex(0xFFFFFF),
                                  .Lower = Color::Hex(0xDDE9FB),
                                  .Radius = 999,
                                  .Edge = Color::Hex(0x2E86E6),
                                  .EdgeWidth = 4.5f};
    brush.To.RoundBox(brush.DrawOrder, brush.On, knob, look, brush.Tint);
}

}  // namespace engine
