#include "net/packets/BattlePackets.h"

namespace vyr {

void AddBattlePackets(Packet::Table& table) {
    table.Add<ResponseBattleReward, RequestBattleLeave, ResponseBattleLeave>();
}

}  // namespace vyr
