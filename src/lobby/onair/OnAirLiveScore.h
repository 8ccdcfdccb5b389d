// How a match of the league stands that is on the air, as far as the broadcast has come. Each notice is read
// once, when its time has come.
//
//   _live.Follow(*BattleReplayManager::Now().GetOnAirGameData(gameId), secondsSinceStart);
#pragma once
#include <array>

#include "match/play/BattleEntry.h"

namespace vyr {

class OnAirLiveScore {
  public:
    std::array<int32_t, 2> Points{};  // of the set
    std::array<int32_t, 2> Sets{};

    void Follow(const BattleEntry::Notices& notices, double seconds);

  private:
    void Take(const VyrBattleNotice& notice);

    size_t _next = 0;     // of the notices
    double _seconds = 0;  // that those before it took
};

}  // namespace vyr
