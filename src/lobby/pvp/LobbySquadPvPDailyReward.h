// The points of today's matches, and what they bring at each step. All steps that are reached are taken at once.
#pragma once
#include "data/tables/PvpInfo.h"
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Label;
}  // namespace engine

namespace vyr {

class Countdown;
class DailyRewardBar;
struct Gains;

class LobbySquadPvPDailyReward : public Component {
  public:
    void Refresh();

  private:
    void ClickDailyReward();
    void ResultPvpTakeDailyReward(const Gains& gains);

    std::vector<PvpInfo::RewardStep> _steps;

    Child<Countdown> NAMED(dailyRewardRemainTime);
    Child<Label> NAMED(dailyRewardPointLabel);
    Child<DailyRewardBar> NAMED(rewardBar);
};

}  // namespace vyr
