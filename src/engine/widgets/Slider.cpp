#include "engine/widgets/Slider.h"

#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Brush.h"

COMPONENT(engine::Slider)

namespace engine {

TouchBox& Slider::Touches() const { return *_touches; }

void Slider::OnWake() {
    _touches->SetPassesDrag(false);
    _touches->Pressed.Add([this](TouchBox&, bool isPressed) {
        if (isPressed) Follow();
    });
    _touches->Dragged.Add([this](TouchBox&, glm::vec2) { Follow(); });
}

void Slider::Follow() {
    glm::vec2 place = Input::PlaceOn(*GetObject(), Input::FingerOn(*_touches));
    Rect area = Area();
    bool isUpright = Direction() == FillDirection::Vertical;
    float part = isUpright ? (place.y - area.y) / area.height : (place.x - area.x) / area.width;
    SetValue(IsReversed() ? 1 - part : part);
}

void Slider::Draw(const Brush& brush) const {
    ProgressBar::Draw(brush);
    Rect part = FilledPart(), area = Area();
    float thickness = 8, x = IsReversed() ? part.x : part.Right(), y = IsReversed() ? part.y : part.Top();
    Rect knob = Direction() == FillDirection::Vertical
                    ? Rect{area.x - 4, y - thickness / 2, area.width + 8, thickness}
                    : Rect{x - thickness / 2, area.y - 4, thickness, area.height + 8};
    brush.To.Box(brush.DrawOrder, brush.On, knob, Color::Grey(0.95f) * brush.Tint);
}

}  // namespace engine
