// The dim ground behind a popup. A touch on it closes the popup, as long as nobody sets another action.
#pragma once
#include <functional>

#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

class PopupBlind : public Widget {
  public:
    std::function<void()> ClickAction, PressAction;
    void SetBlindColor(Color color) { SetColor(color); }

    void OnWake() override;
    void OnEnable() override;
    void OnLateStep() override;
    void Draw(const Brush& brush) const override;

  private:
    Beside<Panel> NAMED(_panel);
    Beside<TouchBox> NAMED(_touches);
};

}  // namespace vyr
