/*
 * Enters the messages of a server-run match in a packet table.
 */
#include "net/packets/BattlePackets.h"

namespace vyr {

void AddBattlePackets(Packet::Table& table) {
    table.Add<ResponseBattleNotice, RequestBattleOrder, ResponseBattleReward, RequestBattleLeave,
              ResponseBattleLeave>();
}

}  // namespace vyr
