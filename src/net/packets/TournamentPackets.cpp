#include "net/packets/TournamentPackets.h"

namespace vyr {

void AddTournamentPackets(Packet::Table& table) {
    table.Add<RequestTournamentGetInfo, RequestTournamentReset, RequestTournamentMatchStart,
              ResponseTournamentMatchStart, RequestTournamentMatchClear>();
}

}  // namespace vyr
