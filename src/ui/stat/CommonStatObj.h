// A line of a list of stats: sign, name and value.
#pragma once
#include <string>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class TouchBox;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonStatObj : public Component {
  public:
    void Init(int depth, int width, bool isDrag);
    void Set(StatType type, float value);
    void SetBgSprite(std::string name);
    void SetDummyContainerDimensions(int width, int height);  // the room that it takes in a list

    Beside<Widget> NAMED(widget);
    Beside<TouchBox> NAMED(collider);
    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(iconSprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(valueLabel);
    Child<Widget> NAMED(dummyContainer);
};

}  // namespace vyr
