#include "engine/widgets/Toggle.h"

#include <algorithm>

#include "engine/input/TouchBox.h"
#include "engine/widgets/Brush.h"

COMPONENT(engine::Toggle)

namespace engine {

void Toggle::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) {
        if (_group == 0 || !_value) SetValue(!_value);
    });
}

void Toggle::SetValue(bool value) {
    if (value == _value) return;
    _value = value;
    if (value && _group != 0) {
        for (TouchBox* box : std::vector<TouchBox*>(TouchBox::Running())) {
            Toggle* other = box->GetComponent<Toggle>();
            if (other && other != this && other->_group == _group) other->SetValue(false);
        }
    }
    Changed.Run();
}

void Toggle::Draw(const Brush& brush) const {
    Rect area = Area();
    float side = std::min(area.width, area.height), gap = side * 0.2f;
    Rect box{area.x, area.y + (area.height - side) / 2, side, side};
    brush.To.Box(brush.DrawOrder, brush.On, box, Color{0.08f, 0.08f, 0.12f, 0.9f} * brush.Tint);
    brush.To.Frame(brush.DrawOrder, brush.On, box, 2, Color::Grey(0.8f) * brush.Tint);
    if (_value) {
        Rect mark{box.x + gap, box.y + gap, side - 2 * gap, side - 2 * gap};
        brush.To.Box(brush.DrawOrder, brush.On, mark, Color{0.3f, 0.85f, 0.4f} * brush.Tint);
    }
    Rect room{box.Right() + 6, area.y, area.width - side - 6, area.height};
    brush.To.TextIn(brush.DrawOrder, brush.On, room, GetObject()->Name(), int(side * 0.6f),
                    Color::Grey(1, brush.Tint.a), -1);
}

void Toggle::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const Toggle& from = static_cast<const Toggle&>(original);
    _value = from._value;
    _group = from._group;
}

}  // namespace engine
