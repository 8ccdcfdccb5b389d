// The hall around the home's court. It is painted for the eye of the home's camera: one picture behind
// everything, and what belongs to the school that trains there.
#pragma once
#include <glm/vec2.hpp>
#include <string>

#include "engine/Component.h"

namespace engine {
class PictureRenderer;
}

namespace vyr {
using namespace engine;

class HomeHall : public Component {
  public:
    // How far away things hang.
    static constexpr float BehindAll = 48, BehindPeople = 47, BeforePeople = 1;

    void Init();
    // A picture of the hall, in its own size. Places are those of MyHomeCamera::PlaceOf.
    static void Hang(PictureRenderer& picture, const std::string& name, glm::vec2 middle, float distance);
    static void Place(PictureRenderer& picture, glm::vec2 middle, float distance);

  private:
    Child<PictureRenderer> NAMED(_ground);
    Child<PictureRenderer> NAMED(_floorName);
    Child<PictureRenderer> NAMED(_banner);
    Child<PictureRenderer> NAMED(_cat);
};

}  // namespace vyr
