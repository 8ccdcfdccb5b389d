// What the rows of stat lists have in common: a ground, a sign and a name at the left, numbers at the right.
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

class CommonStatRow : public Component {
  public:
    void Init(int depth, int width, bool isDrag);
    void SetDummyContainerDimensions(int width, int height);  // the room that it takes in a list

    Beside<Widget> NAMED(widget);
    Beside<TouchBox> NAMED(collider);
    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(iconSprite);
    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(valueObj);  // at the right end
    Child<Widget> NAMED(dummyContainer);

    // ---- nobody uses these so far ----

    void SetBgSprite(std::string name);

  protected:
    void ShowName(StatType type);
};

}  // namespace vyr
