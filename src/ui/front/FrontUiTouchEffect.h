// The ripple where a finger touches the screen.
#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class FrontUiTouchEffect : public Component {
  public:
    void SetShow(bool isShown) { _isShown = isShown; }
    void OnWake() override;
    void OnStep() override;

  private:
    void Play(glm::vec2 place);

    Beside<Panel> NAMED(_panel);
    Children<Sprite> NAMED(ripples, 4);  // one after the other
    int _next = 0;
    bool _isShown = true;
};

}  // namespace vyr
