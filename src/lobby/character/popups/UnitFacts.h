// Who a unit is: name, school, position, attribute, number. It stands beside the screen whose labels these
// are.
//
//   Beside<UnitFacts> NAMED(facts);
//   facts->Set(*unit->Info, unit->GetModelId());
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class UnitInfo;

class UnitFacts : public Component {
  public:
    void Set(const UnitInfo& unit, int32_t modelId);

    Child<Label> NAMED(nameLabel);
    Child<Picture> NAMED(schoolTexture);
    Child<Sprite> NAMED(attributeSprite);
    Child<Label> NAMED(schoolNameLabel);
    Child<Label> NAMED(positionLabel);
    Child<Label> NAMED(attributeTypeLabel);
    Child<Label> NAMED(backNumberLabel);
};

}  // namespace vyr
