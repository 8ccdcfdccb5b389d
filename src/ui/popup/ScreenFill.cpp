/*
 * Keeps itself as large as its panel's area and draws one tinted box.
 */
#include "ui/popup/ScreenFill.h"

#include "engine/widgets/Brush.h"
#include "engine/widgets/Panel.h"

COMPONENT(vyr::ScreenFill)

namespace vyr {

void ScreenFill::OnEnable() {
    Widget::OnEnable();
    Fit();
}

void ScreenFill::Fit() {
    Rect screen = _panel->Area();
    // Runs at every late step, so it sets only a changed size.
    if (Size() != glm::vec2(screen.width, screen.height)) SetSize(screen.width, screen.height);
}

void ScreenFill::Draw(const Brush& brush) const {
    brush.To.Box(brush.DrawOrder, brush.On, Area(), brush.Tint);
}

}  // namespace vyr
