#include "net/packets/DailyStagePackets.h"

namespace vyr {

void AddDailyStagePackets(Packet::Table& table) {
    table.Add<RequestDailyStageGetMine, RequestDailyStageStart, RequestDailyStageClear>();
}

}  // namespace vyr
