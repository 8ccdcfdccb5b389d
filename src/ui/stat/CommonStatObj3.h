// A stat before and after a change: "Power  120 > 135".
#pragma once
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

class CommonStatObj3 : public Component {
  public:
    CLASS_ENUM(ShowStat, int32_t, None, Level, Atk, Def, Overall)

    void Init(int depth, int width, bool isDrag);
    void Set(ShowStat showStat, int32_t originValue, int32_t updateValue);
    void Set(StatType type, int32_t originValue, int32_t updateValue);
    void SetDummyContainerDimensions(int width, int height);  // the room that it takes in a list

    Beside<Widget> NAMED(widget);
    Beside<TouchBox> NAMED(collider);
    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(iconSprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(originLabel);
    Child<Sprite> NAMED(arrowSprite);
    Child<Label> NAMED(updateLabel);
    Child<Widget> NAMED(dummyContainer);

  private:
    void ShowValues(int32_t originValue, int32_t updateValue);
};

}  // namespace vyr
