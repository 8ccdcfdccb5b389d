/*
 * Shows in a row either a finished result, which TimeCheck then leaves alone, or a match of today,
 * checked at once.
 */
#include "lobby/onair/LobbyOnAirGameListObj.h"

COMPONENT(vyr::LobbyOnAirGameListObj)

namespace vyr {

void LobbyOnAirGameListObj::Set(const OnAirGameResult& result) {
    SetGame(nullptr);
    ShowResult(result);
}

void LobbyOnAirGameListObj::Set(std::shared_ptr<const OnAirGameLeagueInstance> game) {
    SetGame(std::move(game));
    TimeCheck();
}

}  // namespace vyr
