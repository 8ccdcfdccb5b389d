// The ground of what opens over everything else: opaque, and no touch gets past it, beside it neither. On the
// object of a popup it also tells the automatic placement that the popup takes no room beside others, but
// stands in the middle.
#pragma once
#include "engine/widgets/Widget.h"

namespace engine {

class TouchBox;

class PopupGround : public Widget {
  public:
    TouchBox& Touches() const;  // also those beside the popup

    void OnWake() override;
    void Draw(const Brush& brush) const override;
    GroundTone Tone() const override;

  private:
    Beside<TouchBox> NAMED(_touches);
};

}  // namespace engine
