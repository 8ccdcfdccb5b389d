// What a unit has gained, floating up beside it: "Power +12".
//
//   CommonUnitStatUp* statUp = CommonUnitStatUp::Make(panel, {0, 170, 0});
//   statUp->Set(*before, *unit);
#pragma once
#include <limits>
#include <vector>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class UnitInstance;

class CommonUnitStatUpObj : public Component {
  public:
    Beside<Widget> NAMED(widget);
    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(iconSprite);
    Child<Label> NAMED(textLabel);
};

class CommonUnitStatUp : public Component {
  public:
    static CommonUnitStatUp* Make(Object* parent, glm::vec3 position);

    void Set(const UnitInstance& prevUnit, const UnitInstance& currUnit);  // stats that rose
    void Set(const UnitInstance& unit, int32_t prevLevel, int32_t currLevel);
    void HideAllObj();
    bool IsPlaying() const { return _coShow.IsRunning(); }

    // From the first to the last; without so much room many lie closer together.
    float Room = std::numeric_limits<float>::max();

    Template<CommonUnitStatUpObj> NAMED(pattern);

  private:
    using Gains = std::vector<std::pair<StatType, int32_t>>;
    Routine CoShow(Gains gains);

    std::vector<Ref<CommonUnitStatUpObj>> _objs;
    RoutineHandle _coShow;
};

}  // namespace vyr
