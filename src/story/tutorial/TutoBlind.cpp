/*
 * Paints a dark ground with an optional hole and steers the touch box beside it. The hole is a
 * matter of drawing: SetClearRect does not change the touch box, which SetTouchable switches.
 */
#include "story/tutorial/TutoBlind.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Brush.h"

COMPONENT(vyr::TutoBlind)

namespace vyr {

void TutoBlind::OnWake() {
    SetColor(Color::FromHex("0C1833"));
    _touches->SetPassesDrag(false);
    _touches->SetGreysWhenOff(false);
}

void TutoBlind::SetTouchable(bool isTouchable) { _touches->SetEnabled(isTouchable); }

void TutoBlind::Draw(const Brush& brush) const {
    Rect all = Area();
    auto fill = [&](float left, float bottom, float right, float top) {
        if (left < right && bottom < top)
            brush.To.Box(brush.DrawOrder, brush.On, {left, bottom, right - left, top - bottom}, brush.Tint);
    };
    if (!_clear) return fill(all.x, all.y, all.Right(), all.Top());
    Rect clear = Intersect(*_clear, all);
    // The bands above and below take the full width, those beside the hole just its height. None
    // overlap, so a translucent tint is not laid on twice.
    fill(all.x, clear.Top(), all.Right(), all.Top());
    fill(all.x, all.y, all.Right(), clear.y);
    fill(all.x, clear.y, clear.x, clear.Top());
    fill(clear.Right(), clear.y, all.Right(), clear.Top());
}

}  // namespace vyr
