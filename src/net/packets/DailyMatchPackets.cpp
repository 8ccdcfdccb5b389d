/*
 * Enters the request and response pairs for daily match info, start and clear in the packet table.
 */
#include "net/packets/DailyMatchPackets.h"

namespace vyr {

void AddDailyMatchPackets(Packet::Table& table) {
    table.Add<RequestDailyMatchGetInfo, ResponseDailyMatchGetInfo, RequestDailyMatchStart,
              ResponseDailyMatchStart, RequestDailyMatchClear, ResponseDailyMatchClear>();
}

}  // namespace vyr
