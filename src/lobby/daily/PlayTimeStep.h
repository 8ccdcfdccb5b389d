// One reward for the time played today.
#pragma once
#include "data/tables/AttendanceInfo.h"
#include "lobby/daily/AttendanceDay.h"

namespace engine {
class ProgressBar;
}

namespace vyr {

class PlayTimeStep : public Component {
  public:
    void Init(int32_t index, std::function<void(int32_t)> clicked);
    // The scale is a bonus in hundredths of a percent; progress that of the way to the next step.
    void Set(const AttendanceInfo::TimeReward& step, AttendanceDayState state, int32_t scale, float progress);
    void ShowTimeLeft(int32_t seconds);

  private:
    void Click();

    int32_t _index = 0;
    bool _isWaiting = false;
    std::function<void(int32_t)> _clicked;
    Ref<CommonItemIcon> _icon;

    Child<ProgressBar> NAMED(timeProgress);
    Child<Label> NAMED(timeLabel);
    Child<Sprite> NAMED(waitingSprite, StartsOff);
    Child<Label> NAMED(stepLabel);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(originCountLabel);
    Child<Label> NAMED(rewardNameLabel);
    Child<Sprite> NAMED(checkSprite, StartsOff);
    engine::Click NAMED(takeButton, &PlayTimeStep::Click);
    Child<Label> NAMED(takeLabel, Inside(takeButton));
};

}  // namespace vyr
