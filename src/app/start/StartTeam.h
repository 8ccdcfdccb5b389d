// The players who cheer on the title, each of another school. They need no tables: none are there yet.
#pragma once
#include "engine/Component.h"

namespace engine {
class Animator;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class StartTeam : public Component {
  public:
    void OnWake() override;
    void OnStep() override;

  private:
    Children<Widget> NAMED(places, 6);
    std::vector<Ref<Animator>> _players;
    float _untilMove = 0;
};

}  // namespace vyr
