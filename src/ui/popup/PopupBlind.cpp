/*
 * Colours the ground and hands its clicks and presses to the actions.
 */
#include "ui/popup/PopupBlind.h"

#include "engine/input/TouchBox.h"

COMPONENT(vyr::PopupBlind)

namespace vyr {

void PopupBlind::OnWake() {
    SetColor(Color::FromHex("0C1833").WithAlpha(0.68f));
    _touches->SetPassesDrag(false);
    _touches->Clicked.Add([this](TouchBox&) {
        // Runs a copy, so the action may replace or clear ClickAction meanwhile.
        if (std::function<void()> click = ClickAction) click();
    });
    _touches->Pressed.Add([this](TouchBox&, bool isDown) {
        if (std::function<void()> press = isDown ? PressAction : nullptr) press();
    });
}

}  // namespace vyr
