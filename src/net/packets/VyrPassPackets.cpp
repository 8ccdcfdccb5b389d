#include "net/packets/VyrPassPackets.h"

namespace vyr {

void AddVyrPassPackets(Packet::Table& table) {
    table.Add<ResponseVyrPassChangePoint, RequestVyrPassTakeReward, RequestVyrPassTakeExSeasonGold>();
}

}  // namespace vyr
