/*
 * Enters the two requests about act events and their responses in a packet table.
 */
#include "net/packets/ActEventPackets.h"

namespace vyr {

void AddActEventPackets(Packet::Table& table) {
    table.Add<RequestActEventGetMyInfo, ResponseActEventGetMyInfo, RequestActEventMakeUnit,
              ResponseActEventMakeUnit>();
}

}  // namespace vyr
