/*
 * Registers the heartbeat, shutdown, clock, content and title image packets; heartbeat, shutdown
 * and content have a response only.
 */
#include "net/packets/ServerPackets.h"

namespace vyr {

void AddServerPackets(Packet::Table& table) {
    table.Add<ResponseHeartbeat, ResponseServerQuit, RequestServerTimeGet, ResponseServerTimeGet,
              ResponseSystemContentOpen, RequestTitleImageSchedule, ResponseTitleImageSchedule>();
}

}  // namespace vyr
