// A short film over the whole screen. It always ends.
//
//   Child<ScreenFilm> NAMED(film, StartsOff);
//   film->On();
//   co_await film->CoPlay("titlevideo/1", 0.5f);
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Picture;
class Texture;
class VideoPlayer;
}  // namespace engine

namespace vyr {
using namespace engine;

class ScreenFilm : public Component {
  public:
    using Pictures = std::vector<std::shared_ptr<Texture>>;

    // What can't be prepared counts as shown. Drawn pictures take the film's place, each as long as the others.
    Routine CoPlay(std::string source, float volume, Pictures pictures = {});

  protected:
    Child<Picture> NAMED(picture);

  private:
    Beside<VideoPlayer> NAMED(_player);
};

}  // namespace vyr
