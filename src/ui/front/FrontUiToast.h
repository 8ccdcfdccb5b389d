// A short message that goes by itself, or with the screen that it was about. A new one takes the place of the one
// before.
#pragma once
#include <string_view>

#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class FrontUiToast : public Component {
  public:
    void Show(std::string_view text);
    bool IsShown() const { return _show.IsRunning(); }
    void LeaveScreen();  // another one comes: only what has just been said is still to be read there
    void OnWake() override;

  private:
    Routine CoShow();

    Beside<Panel> NAMED(_panel);
    Child<Sprite> NAMED(ground);
    Child<Sprite> NAMED(signSprite, Inside(ground));  // before the text
    Child<Label> NAMED(textLabel, Inside(ground));
    RoutineHandle _show;
    double _shownAt = 0;
};

}  // namespace vyr
