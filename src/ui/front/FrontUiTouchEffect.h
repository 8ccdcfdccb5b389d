// The ripple where a finger touches the screen, and the sound of buttons that have none of their own.
#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Panel;
class Sprite;
class Toggle;
class TouchBox;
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
    void NoteClick(TouchBox& box);
    void AnswerClick();

    Beside<Panel> NAMED(_panel);
    Children<Sprite> NAMED(ripples, 4);  // one after the other
    int _next = 0;
    bool _isShown = true;
    bool _isAnswerDue = false;
    Ref<Toggle> _clickedToggle;
};

}  // namespace vyr
