// The points of a day's matches, and what they bring at each step. A touch takes what is reached.
//
//   bar->Show(steps, points, taken, DailyRewardBar::Order::OneByOne, Bound(this, &X::ClickReward));
#pragma once
#include "data/tables/PvpInfo.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonItemIcon;

class DailyRewardBarStep : public Component {
  public:
    enum class State : uint8_t { Ahead, GetAble, Taken };
    void Set(const PvpInfo::RewardStep& step, State state, std::function<void()> clicked);

  private:
    Ref<CommonItemIcon> _icon;
    Ref<CommonEffect> _fingerEffect;

    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(checkSprite);
    Child<Sprite> NAMED(pointSprite);
    Child<Label> NAMED(needPointLabel);
};

class DailyRewardBar : public Component {
  public:
    enum class Order : uint8_t { AllAtOnce, OneByOne };  // in which the steps that are reached are taken
    void Show(const std::vector<PvpInfo::RewardStep>& steps, int32_t points, int taken, Order order,
              const std::function<void()>& clicked);
    glm::vec3 PlaceOf(int32_t points) const;  // on the bar

  private:
    int32_t _last = 1;  // the points of the last step
    Rows<DailyRewardBarStep> _rewards;

    Child<ProgressBar> NAMED(bar);
    Template<DailyRewardBarStep> NAMED(rewardPattern, Inside(bar));
};

}  // namespace vyr
