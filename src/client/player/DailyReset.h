// The change of the day: the server counts anew, and the player's daily records follow.
#pragma once
#include "client/Waiting.h"
#include "data/enums/DailyResetType.h"

namespace vyr {

class DailyReset {
  public:
    // Asks for the reset when the day has changed. Answers None when it has not, and after a failure.
    void RequestDailyReset(std::function<void(DailyResetType)> end);

  private:
    Waiting<DailyResetType> _dailyReset;
};

}  // namespace vyr
