// The small gacha game.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct ResponseMiniGachaGameAddPoint : Response<PacketType::MiniGachaGameAddPoint> {
    int32_t MiniGachaPoint = 0;
    FIELDS(MiniGachaPoint)
};

struct RequestMiniGachaGameGetMine : Request<PacketType::MiniGachaGameGetMine> {
    uint32_t ScheduleId = 0;
    FIELDS(ScheduleId)
};

}  // namespace vyr
