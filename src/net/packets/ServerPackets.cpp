#include "net/packets/ServerPackets.h"

namespace vyr {

void AddServerPackets(Packet::Table& table) {
    table.Add<ResponseHeartbeat, ResponseServerQuit, RequestServerTimeGet, ResponseServerTimeGet,
              RequestTitleImageSchedule>();
}

}  // namespace vyr
