// A progress bar whose value follows the finger.
#pragma once
#include "engine/widgets/ProgressBar.h"

namespace engine {

class TouchBox;

class Slider : public ProgressBar {
  public:
    TouchBox& Touches() const;  // to hear when it is pressed and released

    void OnWake() override;
    void Draw(const Brush& brush) const override;

  private:
    void Follow();

    Beside<TouchBox> NAMED(_touches);
};

}  // namespace engine
