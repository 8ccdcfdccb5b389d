/*
 * Enters the request and answer types of the broadcast league in the packet table.
 */
#include "net/packets/OnAirPackets.h"

namespace vyr {

void AddOnAirPackets(Packet::Table& table) {
    // A new packet type must be added to this list too, or the table won't get it.
    table.Add<RequestOnAirGetInfo, ResponseOnAirGetInfo, RequestOnAirBettingGetRate,
              ResponseOnAirBettingGetRate, RequestOnAirBettingAsk, ResponseOnAirBettingAsk,
              RequestOnAirBettingTakeReward, ResponseOnAirBettingTakeReward, RequestOnAirGetTvUnitStats,
              ResponseOnAirGetTvUnitStats, RequestOnAirTvUnitSell, ResponseOnAirTvUnitSell>();
}

}  // namespace vyr
