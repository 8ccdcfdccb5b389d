/*
 * Adds the gacha packets for listing schedules, drawing and changing the pick-up to the table.
 */
#include "net/packets/GachaPackets.h"

namespace vyr {

void AddGachaPackets(Packet::Table& table) {
    table.Add<RequestGachaGetScheduleList, ResponseGachaGetScheduleList, RequestGachaBuy, ResponseGachaBuy,
              RequestGachaChangePickUp, ResponseGachaChangePickUp>();
}

}  // namespace vyr
