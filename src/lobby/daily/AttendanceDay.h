// One day of an attendance board with its reward.
#pragma once
#include "core/common/Enum.h"
#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonItemIcon;

ENUM(AttendanceDayState, int32_t, Waiting, Later, Taken)

class AttendanceDay : public Component {
  public:
    using State = AttendanceDayState;

    void Set(int32_t day, std::string_view caption, bool isMain, bool isToday, State state,
             const RewardGoodFixed& reward);
    void Stamp();  // its reward is taken
    State GetState() const { return _state; }

  private:
    void ShowTaken();

    float iconScale = Authored("iconScale", 0.45f);
    State _state{};
    Ref<CommonItemIcon> _icon;
    Ref<CommonEffect> _stamp;

    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(mainSprite, StartsOff);   // a large reward
    Child<Sprite> NAMED(todaySprite, StartsOff);  // it can be taken
    Child<Label> NAMED(dayLabel);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(countLabel);
    Child<Sprite> NAMED(coverSprite, StartsOff);
    Child<Sprite> NAMED(checkSprite, StartsOff);
};

// A larger one, of an event.
class AttendanceEventDay : public AttendanceDay {};

}  // namespace vyr
