/*
 * Registers the day dungeon packets: the player's record, extra tries, and the two ways through a
 * stage, played or skipped by ticket.
 */
#include "net/packets/DayDungeonPackets.h"

namespace vyr {

void AddDayDungeonPackets(Packet::Table& table) {
    table.Add<RequestDayDungeonGetMyInfo, ResponseDayDungeonGetMyInfo, RequestDayDungeonBuyExtraCnt,
              ResponseDayDungeonBuyExtraCnt, RequestDayDungeonStageEnter, ResponseDayDungeonStageEnter,
              RequestDayDungeonSkipTicket, ResponseDayDungeonSkipTicket, RequestDayDungeonStageClear,
              ResponseDayDungeonStageClear>();
}

}  // namespace vyr
