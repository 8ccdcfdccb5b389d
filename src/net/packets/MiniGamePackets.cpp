/*
 * Adds the serve game's play and finish packets to the table.
 */
#include "net/packets/MiniGamePackets.h"

namespace vyr {

void AddMiniGamePackets(Packet::Table& table) {
    table.Add<RequestMiniGamePlay, ResponseMiniGamePlay, RequestMiniGameFinish, ResponseMiniGameFinish>();
}

}  // namespace vyr
