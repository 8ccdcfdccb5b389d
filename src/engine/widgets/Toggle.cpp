/*
 * Flips a value at a click and keeps at most one toggle of a group set by clearing the others.
 * Code and clicks both go through SetValue, so Changed runs either way.
 */
#include "engine/widgets/Toggle.h"

#include <algorithm>

#include "engine/input/TouchBox.h"
#include "engine/look/LookArtist.h"

COMPONENT(engine::Toggle)

namespace engine {

void Toggle::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) {
        // In a group, a click on the one that is set does nothing, so a click can't leave the
        // group without a choice.
        if (_group == 0 || !_value) SetValue(!_value);
    });
}

void Toggle::SetValue(bool value) {
    if (value == _value) return;
    _value = value;
    if (value && _group != 0) {
        // Goes over a copy, because the handlers of the others run inside the loop and may start
        // or stop boxes. Their Changed comes before this one's.
        for (TouchBox* box : std::vector<TouchBox*>(TouchBox::Running())) {
            Toggle* other = box->GetComponent<Toggle>();
            if (other && other != this && other->_group == _group) other->SetValue(false);
        }
    }
    Changed.Run();
}

// Upright ones are boxes with a tick, wide ones switches.
void Toggle::Draw(const Brush& brush) const {
    Rect area = Area();
    bool isWide = area.width > area.height * 1.5f;
    DrawLook(brush, area,
             isWide   ? _value ? "kit/toggle:on" : "kit/toggle:off"
             : _value ? "kit/check:on"
                      : "kit/check");
}

void Toggle::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const Toggle& from = static_cast<const Toggle&>(original);
    _value = from._value;
    _group = from._group;
}

}  // namespace engine
