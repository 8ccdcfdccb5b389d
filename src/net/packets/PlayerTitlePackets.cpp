#include "net/packets/PlayerTitlePackets.h"

namespace vyr {

void AddPlayerTitlePackets(Packet::Table& table) {
    table.Add<RequestPlayerTitleChange>();
}

}  // namespace vyr
