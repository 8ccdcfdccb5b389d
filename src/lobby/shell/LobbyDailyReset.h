// Looks for the next day, fetches what it brings, and tells the screens. One that can't go on leads home.
#pragma once
#include "data/enums/DailyResetType.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyDailyReset : public Component {
  public:
    void OnEnable() override { StartRoutine(CoDailyResetCheck()); }

  private:
    Routine CoDailyResetCheck();
    bool HasClockLeapt();
    void TellScreens(DailyResetType type);

    DateTime _lastLook;
};

}  // namespace vyr
