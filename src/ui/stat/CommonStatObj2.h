// A stat with a bar: sign, name, value, and how near it is to the best that exists.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"
#include "engine/Tween.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
class TouchBox;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonStatObj2 : public Component {
  public:
    void Init(int depth, float tweenTime);
    void SetStatType(StatType type);
    void SetValue(int32_t totalValue, int32_t plusValue, bool isUseTween);  // "120 (+20)"
    void SetClickAction(std::function<void(StatType)> action);

    Beside<Widget> NAMED(widget);
    Beside<TouchBox> NAMED(collider);
    Child<Sprite> NAMED(iconSprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(valueLabel);
    Child<ProgressBar> NAMED(progressBar);

    void OnWake() override;

  private:
    void Show(float value);

    StatType _type = StatType::None;
    std::function<void(StatType)> _clickAction;

    Tween _change;
    float _tweenTime = 0, _shown = 0;
    int32_t _plusValue = 0;
};

}  // namespace vyr
