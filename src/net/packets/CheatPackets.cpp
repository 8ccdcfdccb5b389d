/*
 * Enters the cheat packets in the caller's table; three of the requests have a response registered
 * with them, four don't.
 */
#include "net/packets/CheatPackets.h"

namespace vyr {

void AddCheatPackets(Packet::Table& table) {
    table.Add<RequestCheatGachaUnit, ResponseCheatGachaUnit, RequestCheatGoods, ResponseCheatGoods,
              RequestCheatUnitFullHealth, ResponseCheatUnitFullHealth, RequestCheatNewMail,
              RequestCheatVyrPassAddPoint, RequestCheatQuestClear, RequestCheatClearTuto>();
}

}  // namespace vyr
