/*
 * Registers the event stage query, a request without a response.
 */
#include "net/packets/EventStagePackets.h"

namespace vyr {

void AddEventStagePackets(Packet::Table& table) { table.Add<RequestEventStageGetMyInfo>(); }

}  // namespace vyr
