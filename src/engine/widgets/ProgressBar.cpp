/*
 * Keeps a value from 0 to 1 and draws it as a bar, a ring or a disc. SetValue cuts and rounds what
 * comes in and runs Changed; FilledPart turns the value into a rectangle, which Draw needs only
 * for bars.
 */
#include "engine/widgets/ProgressBar.h"

#include <algorithm>
#include <cmath>

#include "engine/look/Gauges.h"
#include "engine/look/GroundTone.h"

COMPONENT(engine::ProgressBar)

namespace engine {

void ProgressBar::SetValue(float value) {
    value = value > 0 ? std::min(value, 1.0f) : 0;  // also what is no number
    // With 5 steps, 0.6 becomes round(2.4) / 4 = 0.5. Rounding comes before the comparison, so
    // Changed stays quiet while the value remains on the same step.
    if (_steps > 1) value = std::round(value * float(_steps - 1)) / float(_steps - 1);
    if (value == _value) return;
    _value = value;
    Changed.Run();
}

Rect ProgressBar::FilledPart() const {
    Rect part = Area();
    if (_direction == FillDirection::Vertical) {
        part.height *= _value;
        // Reversed, it hangs from the top edge instead of standing on the lower one.
        if (_isReversed) part.y = Area().Top() - part.height;
    } else {
        part.width *= _value;
        if (_isReversed) part.x = Area().Right() - part.width;
    }
    return part;
}

std::string ProgressBar::Caption() const { return std::to_string(int(std::lround(_value * 100))) + "%"; }

// Letters stand in the middle: there it must be filled.
GroundTone ProgressBar::Tone() const {
    constexpr float behindLetters = 0.75f;
    bool isSunny =
        _tint == LookTint::Sun && _value >= behindLetters && _direction == FillDirection::Horizontal;
    return isSunny ? GroundTone::Sun : GroundTone::None;
}

void ProgressBar::Draw(const Brush& brush) const {
    Rect area = Area();
    // Neither side may reach one and a half times the other: 100 x 140 still counts as square, 100
    // x 160 doesn't.
    bool isSquare = area.width < area.height * 1.5f && area.height < area.width * 1.5f;
    bool isRing = _direction == FillDirection::Clockwise;
    if (isRing || (isSquare && _direction == FillDirection::Vertical))
        return DrawGauge(brush, area, _value, isRing, _tint);
    DrawBar(brush, area, FilledPart(), _tint);
}

void ProgressBar::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const ProgressBar& from = static_cast<const ProgressBar&>(original);
    // Set directly, not through SetValue, so copying runs no Changed.
    _value = from._value;
    _steps = from._steps;
    _direction = from._direction;
    _isReversed = from._isReversed;
    _tint = from._tint;
}

}  // namespace engine
