// A short film over the whole screen. It always ends.
//
//   Child<ScreenFilm> NAMED(film, StartsOff);
//   film->On();
//   co_await film->CoPlay("titlevideo/1", 0.5f);
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class Picture;
class VideoPlayer;
}  // namespace engine

namespace vyr {
using namespace engine;

class ScreenFilm : public Component {
  public:
    // What can't be prepared counts as shown.
    Routine CoPlay(std::string source, float volume);

  protected:
    Child<Picture> NAMED(picture);

  private:
    Beside<VideoPlayer> NAMED(_player);
};

}  // namespace vyr
