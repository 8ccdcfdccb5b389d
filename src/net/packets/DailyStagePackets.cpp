/*
 * Puts the daily stage's query, start and clear packets, each with its response, into the table.
 */
#include "net/packets/DailyStagePackets.h"

namespace vyr {

void AddDailyStagePackets(Packet::Table& table) {
    table.Add<RequestDailyStageGetMine, ResponseDailyStageGetMine, RequestDailyStageStart,
              ResponseDailyStageStart, RequestDailyStageClear, ResponseDailyStageClear>();
}

}  // namespace vyr
