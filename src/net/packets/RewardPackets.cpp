/*
 * Registers the reward array, a response, in the packet table.
 */
#include "net/packets/RewardPackets.h"

namespace vyr {

void AddRewardPackets(Packet::Table& table) { table.Add<ResponseRewardArray>(); }

}  // namespace vyr
