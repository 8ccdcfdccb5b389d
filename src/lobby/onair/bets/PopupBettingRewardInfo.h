// Tells within a popup of the league what cheering can bring. A touch anywhere closes it.
#pragma once
#include "engine/Component.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class PopupBettingRewardInfo : public Component {
  public:
    void Show();
    void Hide(bool useTween);

  private:
    void ClickSelf() { Hide(true); }

    Beside<Panel> NAMED(_panel);  // it lies over all of the popup
    Click NAMED(coverButton, &PopupBettingRewardInfo::ClickSelf);
    Child<Object> NAMED(obj);
};

}  // namespace vyr
