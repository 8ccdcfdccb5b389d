// A note below the stamina in the lobby's bar: when the next point comes, and when it is full.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupStaminaUpdate : public PopupBase {
  public:
    void ShowDetail() override;

  private:
    Routine CoShowTimes();

    Child<Label> NAMED(maxLabel);
    Child<Label> NAMED(nextLabel);
    Child<Label> NAMED(fullLabel);
};

}  // namespace vyr
