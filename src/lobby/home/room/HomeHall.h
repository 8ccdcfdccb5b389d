// The hall around the home's court. It is painted for the eye of the home's camera: one picture behind
// everything, and what belongs to the school that trains there.
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class PictureRenderer;
}

namespace vyr {
using namespace engine;

class HomeHall : public Component {
  public:
    void Init();

  private:
    Child<PictureRenderer> NAMED(_ground);
    Child<PictureRenderer> NAMED(_floorName);
    Child<PictureRenderer> NAMED(_banner);
    Child<PictureRenderer> NAMED(_cat);
};

}  // namespace vyr
