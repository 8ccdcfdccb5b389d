// A plain colour over the whole screen, whatever its size.
#pragma once
#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

class ScreenFill : public Widget {
  public:
    void OnEnable() override;
    void OnLateStep() override { Fit(); }  // the window may have changed its size
    void Draw(const Brush& brush) const override;

  private:
    void Fit();

    Beside<Panel> NAMED(_panel);
};

}  // namespace vyr
