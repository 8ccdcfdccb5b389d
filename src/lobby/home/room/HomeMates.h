// Those of the squad who don't play in the home's training match: three sit on the bench, two pass a ball to
// each other, one stretches. They are there before the match begins.
#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/Component.h"

namespace engine {
class PictureRenderer;
}

namespace vyr {
using namespace engine;

class UnitAnimator;
class UnitInstance;

class HomeMates : public Component {
  public:
    void Init(Object& room);

    void OnStep() override;

  private:
    void Stand(Object& room, const UnitInstance& mate, int place);
    void Sit(const UnitInstance& mate, glm::vec2 feet);

    Child<PictureRenderer> NAMED(_ball);
    std::vector<Ref<UnitAnimator>> _passers;
    float _time = 0;
    int _catcher = 0;  // to whom the ball flies
};

}  // namespace vyr
