// How much the player has of a money that the draw takes.
#pragma once
#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyGachaHavePropertyObj : public Component {
  public:
    void Set(PropertyType type);
    void Refresh();

    Child<Sprite> NAMED(propertySprite);
    Child<Label> NAMED(countLabel);
    Child<Label> NAMED(typeLabel);  // of rubies: free or paid

  private:
    PropertyType _propertyType{};
};

}  // namespace vyr
