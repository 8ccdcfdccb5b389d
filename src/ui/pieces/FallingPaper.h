// Confetti that falls over the whole screen without end: two copies of a picture, one above the other.
//
//   Child<FallingPaper> NAMED(paper);
//   <paper left="0" right="0" top="0" bottom="0"><sheets sprite="main/victory_paper"/></paper>
#pragma once
#include "engine/Component.h"

namespace engine {
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class FallingPaper : public Component {
  public:
    void OnWake() override { Place(); }
    void OnStep() override;

  private:
    void Place();

    Beside<Widget> NAMED(_screen);
    Children<Sprite> NAMED(sheets, 2);
    float _fallen = 0;  // a part of the picture's height
};

}  // namespace vyr
