// The sleep screen of long automatic play: it covers everything and rests cameras, until a touch ends it.
//
//     FrontUiSleepMode& sleep = *FrontUiManager::GetInstance()->sleepMode;
//     if (sleep.IsShow()) sleep.AddOffCamera(_camera);  // each new scene, while somebody sleeps
#pragma once
#include <vector>

#include "engine/Component.h"

namespace engine {
class Camera;
class Label;
}  // namespace engine

namespace vyr {
using namespace engine;

class ScreenFill;

class FrontUiSleepMode : public Component {
  public:
    void Show();
    void Hide();  // its cameras are on again
    bool IsShow() const { return GetObject()->IsActiveSelf(); }

    void AddOffCamera(Camera* camera);  // off until the sleep ends
    void ClearOffCamera() { _offCameras.clear(); }

    void OnStep() override;

  private:
    std::vector<Ref<Camera>> _offCameras;
    Beside<ScreenFill> NAMED(_ground);
    Click NAMED(wakeButton, &FrontUiSleepMode::Hide);  // the whole screen
    Child<Label> NAMED(timeLabel);
    Child<Label> NAMED(textLabel);
};

}  // namespace vyr
