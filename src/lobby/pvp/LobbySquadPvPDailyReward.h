// The points of today's matches, and what they bring at each step. All steps that are reached are taken at once.
#pragma once
#include "data/tables/PvpInfo.h"
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonItemIcon;
class Countdown;
struct Gains;

class LobbySquadPvPDailyRewardObj : public Component {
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

class LobbySquadPvPDailyReward : public Component {
  public:
    void Refresh();

  private:
    void ClickDailyReward();
    void ResultPvpTakeDailyReward(const Gains& gains);

    std::vector<PvpInfo::RewardStep> _steps;
    Rows<LobbySquadPvPDailyRewardObj> _rewards;

    Child<Countdown> NAMED(dailyRewardRemainTime);
    Child<Label> NAMED(dailyRewardPointLabel);
    Child<ProgressBar> NAMED(dailyRewardProgress);
    Template<LobbySquadPvPDailyRewardObj> NAMED(rewardPattern, Inside(dailyRewardProgress));
};

}  // namespace vyr
