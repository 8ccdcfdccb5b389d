// A tier as it is told to the player: so many stars, in the colour of its rarity.
//
//   Child<TierStars> NAMED(tierStars);
//   tierStars->Show(unit->Tier());
#pragma once
#include "engine/Component.h"

namespace engine {
class Grid;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class TierStars : public Component {
  public:
    void Show(int32_t tier, float scale = 1);

  private:
    Beside<Grid> NAMED(_grid);
    Children<Sprite> NAMED(stars, 5);
};

}  // namespace vyr
