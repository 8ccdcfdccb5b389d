#include "net/packets/OnAirPackets.h"

namespace vyr {

void AddOnAirPackets(Packet::Table& table) {
    table.Add<RequestOnAirGetInfo, RequestOnAirBettingGetRate, ResponseOnAirBettingGetRate,
              RequestOnAirBettingAsk, RequestOnAirBettingTakeReward, RequestOnAirGetTvUnitStats,
              RequestOnAirTvUnitSell, ResponseOnAirTvUnitSell>();
}

}  // namespace vyr
