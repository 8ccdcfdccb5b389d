#include "ui/popup/PopupBlind.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/Panel.h"

COMPONENT(vyr::PopupBlind)

namespace vyr {

void PopupBlind::OnWake() {
    SetColor(Color::FromHex("0C1833").WithAlpha(0.68f));
    _touches->SetPassesDrag(false);
    _touches->Clicked.Add([this](TouchBox&) {
        if (std::function<void()> click = ClickAction) click();
    });
    _touches->Pressed.Add([this](TouchBox&, bool isDown) {
        if (std::function<void()> press = isDown ? PressAction : nullptr) press();
    });
}

void PopupBlind::OnEnable() {
    Widget::OnEnable();
    OnLateStep();
}

// The window may have changed its size.
void PopupBlind::OnLateStep() {
    Rect screen = _panel->Area();
    if (Size() != glm::vec2(screen.width, screen.height)) SetSize(screen.width, screen.height);
}

void PopupBlind::Draw(const Brush& brush) const {
    brush.To.Box(brush.DrawOrder, brush.On, Area(), brush.Tint);
}

}  // namespace vyr
