// Keep the shape of the picture on screens of another shape, with bars at the sides or above and below. Each
// works once, on the camera that it stands beside.
#pragma once
#include "engine/Component.h"

namespace engine {
class Camera;
}

namespace vyr {
using namespace engine;

// The shape of a picture of this size.
class CameraSizeFix : public Component {
  public:
    float width = Authored("width", 720.0f), height = Authored("height", 1280.0f);
    void OnWake() override;

  private:
    Beside<Camera> NAMED(_camera);
};

// Between 16:9 and 20:9 of the part of the screen that nothing covers.
class QzCameraFix : public Component {
  public:
    void OnWake() override;

  private:
    Beside<Camera> NAMED(_camera);
};

}  // namespace vyr
