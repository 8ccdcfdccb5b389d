// One of the day's other matches in the list.
#pragma once
#include "lobby/onair/LobbyOnAirGame.h"

namespace vyr {

class LobbyOnAirGameListObj : public LobbyOnAirGame {
  public:
    void Set(const OnAirGameResult& result);
    void Set(std::shared_ptr<const OnAirGameLeagueInstance> game);
};

}  // namespace vyr
