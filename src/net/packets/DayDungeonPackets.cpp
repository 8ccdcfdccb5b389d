#include "net/packets/DayDungeonPackets.h"

namespace vyr {

void AddDayDungeonPackets(Packet::Table& table) {
    table.Add<RequestDayDungeonGetMyInfo, RequestDayDungeonBuyExtraCnt, RequestDayDungeonStageEnter,
              ResponseDayDungeonStageEnter, RequestDayDungeonSkipTicket, RequestDayDungeonStageClear>();
}

}  // namespace vyr
