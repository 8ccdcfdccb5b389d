// The live figure of the unit that stands for a player, or a sign where nobody is.
//
//   leader->Set(player ? player->LeaderUnitClassId : 0);
#pragma once
#include "engine/Component.h"
#include "ui/figure/TeamColors.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class CommonUnitAnimator;

class LeaderFigure : public Component {
  public:
    void Set(int32_t unitClassId, Uniform shirt = {});

    void OnReady() override;

  private:
    int32_t _unitClassId = 0;
    Uniform _shirt;

    Child<Sprite> NAMED(emptySprite);
    Child<Sprite> NAMED(baseSprite, StartsOff);
    Child<CommonUnitAnimator> NAMED(figure);
};

}  // namespace vyr
