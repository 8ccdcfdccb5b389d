// What the points of the day bring, step by step.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class DailyRewardBar;
struct Gains;

class LobbyGameDailyReward : public Component {
  public:
    void Refresh();

  private:
    void ClickReward();
    void ResultTakeStepReward(const Gains& gains);

    Child<DailyRewardBar> NAMED(rewardBar);
    Child<Object> NAMED(currentPointObj);
    Child<Label> NAMED(currentPointLabel, Inside(currentPointObj));
};

}  // namespace vyr
