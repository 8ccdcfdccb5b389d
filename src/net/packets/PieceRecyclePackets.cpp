/*
 * Enters the requests and answers for listing and recycling pieces in the packet table.
 */
#include "net/packets/PieceRecyclePackets.h"

namespace vyr {

void AddPieceRecyclePackets(Packet::Table& table) {
    table.Add<RequestPieceRecycleGetList, ResponsePieceRecycleGetList, RequestPieceRecyclePlay,
              ResponsePieceRecyclePlay>();
}

}  // namespace vyr
