// One flying icon of what was gained: it scatters from where it comes, then flies to the bar.
#pragma once
#include <functional>
#include <glm/vec3.hpp>

#include "engine/Component.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

struct RewardGoodFixed;

class LobbyGetPropertyObj : public Component {
  public:
    void Show(const RewardGoodFixed& good, glm::vec3 from, glm::vec3 to, float scatterTime, float flightTime,
              std::function<void()> arrived);

  private:
    Routine CoPlay(glm::vec3 to, float scatterTime, float flightTime, std::function<void()> arrived);

    Child<Sprite> NAMED(iconSprite);
};

}  // namespace vyr
