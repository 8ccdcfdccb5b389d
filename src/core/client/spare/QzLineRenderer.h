// Draws a line that grows from one object to another, stays a while, and goes.
#pragma once
#include "engine/Component.h"

namespace engine {
class LineRenderer;
}

namespace vyr {
using namespace engine;

class QzLineRenderer : public Component {
  public:
    Ref<Object> shooter, target;
    float delayTime = Authored("delayTime", 0.0f);
    float speed = Authored("speed", 5.0f);  // in tenths of a unit a second
    float endWaitingTime = Authored("endWaitingTime", 0.0f);
    bool isAutoPlay = Authored("isAutoPlay", false);
    bool isHideWhenFinish = Authored("isHideWhenFinish", true);
    bool isAutoDestroy = Authored("isAutoDestroy", false);

    void Play();
    void OnWake() override;

  private:
    Routine Playing();

    Beside<LineRenderer> NAMED(_line);
};

}  // namespace vyr
