/*
 * Registers the small gacha game's packets; the point and schedule responses have no request of
 * their own.
 */
#include "net/packets/MiniGachaGamePackets.h"

namespace vyr {

void AddMiniGachaGamePackets(Packet::Table& table) {
    table.Add<ResponseMiniGachaGameAddPoint, RequestMiniGachaGamePlay, ResponseMiniGachaGamePlay,
              RequestMiniGachaGameGetMine, ResponseMiniGachaGameGetMine, ResponseMiniGachaGameGetSchedule>();
}

}  // namespace vyr
