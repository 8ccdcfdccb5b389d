// Somebody to know: the managers of the league's schools have accounts like everybody, and the computer plays
// them. Whoever asks them for friendship gets it.
#pragma once
#include "server/account/AccountStore.h"

namespace vyr {

class Neighbours {
  public:
    static void Settle(AccountStore& accounts, DateTime now);  // once; needs the tables
    // Of that level at least, for clans that look for members: 0 when all have come.
    static uint32_t SettleOneMore(AccountStore& accounts, int32_t level, DateTime now);
    static std::vector<uint32_t> Ids(AccountStore& accounts);
    static bool IsOne(const AccountStore& accounts, uint32_t playerId);
    static bool IsName(const std::string& name);  // kept for them, also before they come
    // When the player was here last: now, while he is. Neighbours have their hours.
    static DateTime LastSeen(const PlayerAccount& account, DateTime now);
    static void LetTeamIn(PlayerAccount& account, DateTime now);  // some of it, to the neighbour's room
    // What they say there: all lines of that kind in a document of the server.
    static std::vector<std::string> ReadLines(const std::string& document, const char* kind);

  private:
    static uint32_t Settle(AccountStore& accounts, size_t number, DateTime now);  // 0: has come before
    static void FoundClans(AccountStore& accounts, DateTime now);  // those that are not there yet
};

}  // namespace vyr
