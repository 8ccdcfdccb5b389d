// The connection itself: signs of life, the server's clock, a coming shutdown.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct ResponseHeartbeat : Response<PacketType::Heartbeat> { FIELDS() };

struct ResponseServerQuit : Response<PacketType::ServerQuit> {
    DateTime QuitDate;
    FIELDS(QuitDate)
};

struct RequestServerTimeGet : Request<PacketType::ServerTimeGet> { FIELDS() };
struct ResponseServerTimeGet : Response<PacketType::ServerTimeGet> {
    DateTime ServerTime;
    FIELDS(ServerTime)
};

struct RequestTitleImageSchedule : Request<PacketType::TitleImageSchedule> { FIELDS() };

}  // namespace vyr
