// A match that the server runs.
#pragma once
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestBattleLeave : Request<PacketType::BattleLeave> { FIELDS() };
struct ResponseBattleLeave : Response<PacketType::BattleLeave> { FIELDS() };

}  // namespace vyr
