/*
 * Registers the drop event notice, a response without a request.
 */
#include "net/packets/DropEventPackets.h"

namespace vyr {

void AddDropEventPackets(Packet::Table& table) { table.Add<ResponseDropEventInfo>(); }

}  // namespace vyr
