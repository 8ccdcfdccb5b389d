// What a match in real time brings each of its players: points of the season, gold, a box and fans. One
// between friends changes no points and earns nothing.
#pragma once
#include "match/rules/VyrBattlePlay.h"
#include "server/match/MatchEnd.h"

namespace vyr {

class LocalServer;
struct PlayerAccount;

MatchEnd EndFor(const VyrBattlePlay& battle, uint8_t team);
void SettleLiveMatch(LocalServer& server, PlayerAccount& account, const MatchEnd& end);
bool IsRealPvpHotTime(const LocalServer& server);

}  // namespace vyr
