/*
 * Registers the goods-making schedule query and the making itself, each with its response.
 */
#include "net/packets/GoodsMakePackets.h"

namespace vyr {

void AddGoodsMakePackets(Packet::Table& table) {
    table.Add<RequestGoodsMakeGetSchedule, ResponseGoodsMakeGetSchedule, RequestGoodsMakePlay,
              ResponseGoodsMakePlay>();
}

}  // namespace vyr
