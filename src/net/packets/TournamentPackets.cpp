/*
 * Registers the tournament packets in pairs of request and response: info, reset, match start and
 * match clear.
 */
#include "net/packets/TournamentPackets.h"

namespace vyr {

void AddTournamentPackets(Packet::Table& table) {
    table.Add<RequestTournamentGetInfo, ResponseTournamentGetInfo, RequestTournamentReset,
              ResponseTournamentReset, RequestTournamentMatchStart, ResponseTournamentMatchStart,
              RequestTournamentMatchClear, ResponseTournamentMatchClear>();
}

}  // namespace vyr
