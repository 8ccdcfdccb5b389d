/*
 * Enters the messages about battle rooms in a packet table.
 */
#include "net/packets/BattleRoomPackets.h"

namespace vyr {

void AddBattleRoomPackets(Packet::Table& table) {
    // Only BattleRoomOrderJoin has both a request and a response; the other types go one way,
    // orders as requests and infos as responses.
    table.Add<RequestBattleRoomOrderCreate, RequestBattleRoomOrderJoin, ResponseBattleRoomOrderJoin,
              RequestBattleRoomOrderReady, RequestBattleRoomOrderLeave, RequestBattleRoomOrderStart,
              RequestBattleRoomOrderChangeDeck, RequestBattleRoomOrderKick, ResponseBattleRoomInfo,
              ResponseBattleRoomInfoJoin, ResponseBattleRoomInfoLeave, ResponseBattleRoomInfoReady,
              ResponseBattleRoomInfoChangeDeck, ResponseBattleRoomInfoStart,
              RequestBattleRoomOrderChangePlayer, ResponseBattleRoomInfoChangePlayer,
              RequestBattleRoomOrderWatchLock, ResponseBattleRoomInfoWatchLock>();
}

}  // namespace vyr
