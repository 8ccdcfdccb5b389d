/*
 * Registers the squad reward request and its response in the packet table.
 */
#include "net/packets/SquadPackets.h"

namespace vyr {

void AddSquadPackets(Packet::Table& table) { table.Add<RequestSquadTakeReward, ResponseSquadTakeReward>(); }

}  // namespace vyr
