// A short message that goes by itself. A new one takes the place of the one before.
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
    void OnWake() override;

  private:
    Routine CoShow();

    Beside<Panel> NAMED(_panel);
    Child<Sprite> NAMED(ground);
    Child<Sprite> NAMED(signSprite, Inside(ground));  // before the text
    Child<Label> NAMED(textLabel, Inside(ground));
    RoutineHandle _show;
};

}  // namespace vyr
