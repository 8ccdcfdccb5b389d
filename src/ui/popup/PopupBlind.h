// The dim ground behind a popup. A touch on it closes the popup, as long as nobody sets another action.
#pragma once
#include <functional>

#include "ui/popup/ScreenFill.h"

namespace vyr {

class PopupBlind : public ScreenFill {
  public:
    std::function<void()> ClickAction, PressAction;
    void SetBlindColor(Color color) { SetColor(color); }

    void OnWake() override;

  private:
    Beside<TouchBox> NAMED(_touches);
};

}  // namespace vyr
