// The dark ground of the tutorial: over the whole screen, or around a rectangle that stays clear. Nothing below
// it can be touched.
#pragma once
#include <optional>

#include "ui/popup/ScreenFill.h"

namespace engine {
class TouchBox;
}

namespace vyr {

class TutoBlind : public ScreenFill {
  public:
    void SetClearRect(std::optional<Rect> clear) { _clear = clear; }  // in its own units
    void SetTouchable(bool isTouchable);
    void OnWake() override;
    void Draw(const Brush& brush) const override;

  private:
    std::optional<Rect> _clear;
    Beside<TouchBox> NAMED(_touches);
};

}  // namespace vyr
