// What the points of the day bring, step by step.
#pragma once
#include <functional>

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
class LobbyGameDailyRewardObj;
struct Gains;

class LobbyGameDailyReward : public Component {
  public:
    void Refresh();

  private:
    Routine CoShowFinger(int index);
    void PlayFingerEffect() { _playFingerEffect = true; }
    void ClickReward();
    void ResultTakeStepReward(const Gains& gains);

    Rows<LobbyGameDailyRewardObj> _objList;
    Ref<CommonEffect> _fingerEffect;
    RoutineHandle _coFinger;
    bool _playFingerEffect = true;  // not while a reward is shown

    Child<ProgressBar> NAMED(pointProgressBar);
    Child<Sprite> NAMED(startingSprite, Inside(pointProgressBar));
    Template<LobbyGameDailyRewardObj> NAMED(rewardPattern, Inside(pointProgressBar));
    Child<Object> NAMED(currentPointObj, Inside(pointProgressBar));
    Child<Label> NAMED(currentPointLabel, Inside(currentPointObj));
};

class LobbyGameDailyRewardObj : public Component {
  public:
    void Set(int index, const PvpInfo::RewardStep& step, std::function<void()> clickAction);
    bool IsGetAble() const { return _isGetAble; }

  private:
    bool _isGetAble = false;
    std::function<void()> _clickAction;
    Ref<CommonItemIcon> _icon;

    Child<Sprite> NAMED(pointSprite);
    Child<Label> NAMED(needPointLabel);
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(checkSprite);
};

}  // namespace vyr
