// A way of several steps: those that are done, the next one with a sign below it, and what follows.
//
//   Child<StepTrack> NAMED(steps);
//   steps->Set(5, 2);          // of five steps two are done
//
// Each step stands in the middle of its part of the track, so that a row of as many equal cards fits above it.
#pragma once
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class StepMark;

class StepTrack : public Component {
  public:
    void Set(int count, int done);

  private:
    Rows<StepMark> _marks;

    Beside<Widget> NAMED(_room);
    Child<ProgressBar> NAMED(bar);
    Template<StepMark> NAMED(markPattern);
    Child<Sprite> NAMED(nextSprite);
};

class StepMark : public Component {
  public:
    void Set(int number, bool isDone, bool isNext);

  private:
    Child<Sprite> NAMED(discSprite);
    Child<Label> NAMED(numberLabel);
};

}  // namespace vyr
