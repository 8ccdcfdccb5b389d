// The sleep screen of long automatic play: it covers everything and switches cameras off, until a touch ends
// it.
#pragma once
#include <vector>

#include "engine/Component.h"

namespace engine {
class Camera;
}

namespace vyr {
using namespace engine;

class FrontUiSleepMode : public Component {
  public:
    void Show();
    void Hide();  // the cameras are on again
    bool IsShow() const { return IsActive(); }

    // Switches it off now, and on again when the sleep ends. Those added while nobody sleeps wait for it.
    void AddOffCamera(Camera* camera);
    void ClearOffCamera();  // forgets them, as they are

  private:
    std::vector<Ref<Camera>> _offCameras;
    Click NAMED(wakeButton, &FrontUiSleepMode::Hide);
};

}  // namespace vyr
