// Rewards for the time that was played today, step by step.
#pragma once
#include "lobby/daily/PlayTimeStep.h"

namespace vyr {

struct Gains;

class PlayTimeRewards : public Component {
  public:
    void OnEnable() override;

  private:
    Routine CoCount();
    void Refresh();
    int32_t ShowBonus();
    int32_t ReachedSteps() const;
    void ClickStep(int32_t index);
    void ClickTakeAll();
    // The number is the total that should be taken afterwards, not how many to add.
    void RequestTake(int32_t steps);
    void ResultTake(const Gains& gains);

    // Filled by Refresh in table order, so a row's place is also its step's index.
    std::vector<Ref<PlayTimeStep>> _steps;

    Child<Label> NAMED(totalPlayTimeLabel);
    Child<Label> NAMED(bonusLabel, StartsOff);
    Child<Object> NAMED(stepRow);
    Template<PlayTimeStep> NAMED(stepPattern);
    Click NAMED(takeAllButton, &PlayTimeRewards::ClickTakeAll);
};

}  // namespace vyr
