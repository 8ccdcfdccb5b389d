// What a match in real time brings each of its players: points of the season, gold, a box and fans. One
// between friends changes no points and earns nothing.
#pragma once
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

class LocalServer;
struct PlayerAccount;

void SettleLiveMatch(LocalServer& server, const VyrBattlePlay& battle, PlayerAccount& account, uint8_t team);
bool IsRealPvpHotTime(const LocalServer& server);

}  // namespace vyr
