// What a coach gains by a plan: the level, and what the squad gets from it.
#pragma once
#include <memory>

#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CoachInstance;
class CommonCoachIcon;
class CommonStatObj3;

class PopupAutoLevelUpConfirmCoach : public Component {
  public:
    void Show(const std::shared_ptr<const CoachInstance>& coach, int32_t finalLevel);

  private:
    Ref<CommonCoachIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<CommonStatObj3> NAMED(levelObj);
    Child<Object> NAMED(buffRow);
    Child<Label> NAMED(beforeBuffLabel, Inside(buffRow));
    Child<Object> NAMED(gainObj, Inside(buffRow));
    Child<Label> NAMED(afterBuffLabel, Inside(gainObj));
};

}  // namespace vyr
