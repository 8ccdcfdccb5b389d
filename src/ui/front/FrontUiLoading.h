// The cover of everything that waits for a server. It stops touches from the first moment on; its picture
// comes a little later, so that short waits don't flicker.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class TouchCover;

class FrontUiLoading : public Component {
  public:
    void OnEnable() override;

  private:
    Routine CoShow();

    Beside<TouchCover> NAMED(_cover);
    Child<Object> NAMED(picture);
    Child<Sprite> NAMED(ball, Inside(picture));
    Child<Label> NAMED(textLabel, Inside(picture));
};

}  // namespace vyr
