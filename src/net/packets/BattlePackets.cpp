#include "net/packets/BattlePackets.h"

namespace vyr {

void AddBattlePackets(Packet::Table& table) {
    table.Add<RequestBattleLeave, ResponseBattleLeave>();
}

}  // namespace vyr
