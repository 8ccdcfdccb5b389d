/*
 * Registers the pass packets. Info, point change and new season are responses only; the two take
 * exchanges have both sides.
 */
#include "net/packets/VyrPassPackets.h"

namespace vyr {

void AddVyrPassPackets(Packet::Table& table) {
    table.Add<ResponseVyrPassGetMyInfo, ResponseVyrPassChangePoint, RequestVyrPassTakeReward,
              ResponseVyrPassTakeReward, ResponseVyrPassStartNewSeason, RequestVyrPassTakeExSeasonGold,
              ResponseVyrPassTakeExSeasonGold>();
}

}  // namespace vyr
