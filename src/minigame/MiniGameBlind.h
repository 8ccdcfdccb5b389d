// Slides over the screen and covers it, and later on out of the picture.
#pragma once
#include "engine/Component.h"

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class MiniGameBlind : public Component {
  public:
    static constexpr float SlideSeconds = 0.4f;
    void Show();  // the screen is locked from now on,
    void Hide();  // until it has gone

    void OnWake() override;
    void OnDestroy() override;

  private:
    void Slide(float fromWidths, float toWidths);
    float ScreenWidth() const;

    bool _isLocked = false;
    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(slideObj);
    Child<Sprite> NAMED(headSprite, Inside(slideObj));
    Child<Sprite> NAMED(bodySprite, Inside(slideObj));
    Child<Sprite> NAMED(tailSprite, Inside(slideObj));
};

}  // namespace vyr
