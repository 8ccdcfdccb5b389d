// A bar that also shows what a change would add to its value.
#pragma once
#include "engine/widgets/ProgressBar.h"

namespace vyr {
using namespace engine;

class GainBar : public ProgressBar {
  public:
    void SetGain(float gain) { _gain = gain; }  // a part of the whole, as the value is
    void Draw(const Brush& brush) const override;

  private:
    float _gain = 0;
};

}  // namespace vyr
