#include "net/packets/BattleRoomPackets.h"

namespace vyr {

void AddBattleRoomPackets(Packet::Table& table) {
    table.Add<RequestBattleRoomOrderCreate, RequestBattleRoomOrderJoin, ResponseBattleRoomOrderJoin,
              RequestBattleRoomOrderReady, RequestBattleRoomOrderLeave, RequestBattleRoomOrderStart,
              RequestBattleRoomOrderChangeDeck, RequestBattleRoomOrderKick, ResponseBattleRoomInfoLeave,
              ResponseBattleRoomInfoReady, ResponseBattleRoomInfoChangeDeck, ResponseBattleRoomInfoStart,
              RequestBattleRoomOrderChangePlayer, RequestBattleRoomOrderWatchLock,
              ResponseBattleRoomInfoWatchLock>();
}

}  // namespace vyr
