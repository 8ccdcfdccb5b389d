// The currency of a screen, in the place of stamina.
#pragma once
#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyEtcProperty : public Component {
  public:
    void Show(PropertyType type);  // None: nothing
    void Refresh();

    Child<Sprite> NAMED(iconSprite);

  private:
    PropertyType _type{};
    Child<Label> NAMED(countLabel);
};

}  // namespace vyr
