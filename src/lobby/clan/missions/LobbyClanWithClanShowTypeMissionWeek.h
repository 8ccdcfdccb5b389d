// What the clan has earned in this week, and the rewards on the way: each member takes them once.
#pragma once
#include "data/enums/ResultCode.h"
#include "data/tables/ClanInfo.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonItemIcon;
class LobbyClanWithClanShowTypeMissionWeekObj;
struct Gains;

class LobbyClanWithClanShowTypeMissionWeek : public Component {
  public:
    void Refresh();

  private:
    void GetReward();
    void ResultClanTakeWeekReward(const Gains& gains);
    void ErrorClanTakeWeekReward(ResultCode code);

    Rows<LobbyClanWithClanShowTypeMissionWeekObj> _steps;

    Child<Label> NAMED(weekClanExpLabel);
    Child<ProgressBar> NAMED(weekClanExpProgressBar);
    Template<LobbyClanWithClanShowTypeMissionWeekObj> NAMED(stepPattern, Inside(weekClanExpProgressBar));
};

class LobbyClanWithClanShowTypeMissionWeekObj : public Component {
  public:
    void Set(uint8_t step, const ClanInfo::WeekRewardData& data, std::function<void()> take);

  private:
    void SetGetEffect(bool isShown);
    bool ClickSelf();

    uint8_t _step = 0;
    bool _isGetAble = false;
    std::function<void()> _take;
    Ref<CommonItemIcon> _icon;
    Ref<CommonEffect> _getEffect;

    Child<Sprite> NAMED(bgSprite);  // lights up when the reward waits
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(checkSprite);
    Child<Label> NAMED(stepLabel);
};

}  // namespace vyr
