// Turning spare pieces into something else.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestPieceRecycleGetList : Request<PacketType::PieceRecycleGetList> { FIELDS() };

}  // namespace vyr
