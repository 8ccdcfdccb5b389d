// A run that plays a stage again and again. Each result is counted here, and hands over the next start.
#pragma once

namespace vyr {

struct BattleOutcome;

class StageAutoRun {
  public:
    static bool IsOn();
    static bool GoesOnAfterDefeat();  // on, and it ignores lost matches

    static void AddWin(const BattleOutcome& outcome);
    static void AddLoss(const BattleOutcome& outcome);    // this may end the run
    static void CountDown(const BattleOutcome& outcome);  // to the next match
};

}  // namespace vyr
