// A grade of a draw and how likely it is: its colour or star, its name, its share.
//
//   head.Set(GradeText::Of(UnitType::Legend), 2.5);
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

struct GradeText;

class GachaGradeHead : public Component {
  public:
    void Set(const GradeText& grade, double percentage);

  private:
    Child<Sprite> NAMED(dotSprite);
    Child<Sprite> NAMED(raritySprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(percentageLabel);
};

}  // namespace vyr
