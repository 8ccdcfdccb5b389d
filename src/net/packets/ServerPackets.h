// The connection itself: signs of life, the server's clock, a coming shutdown.
#pragma once
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleInstances.h"
#include "net/Packet.h"

namespace vyr {

// Empty and without a request of its type: its arrival is all it tells.
struct ResponseHeartbeat : Response<PacketType::Heartbeat> {
    FIELDS()
};

// Carries a point in time, not a time left, so a countdown has to subtract the current time from
// it.
struct ResponseServerQuit : Response<PacketType::ServerQuit> {
    DateTime QuitDate;
    FIELDS(QuitDate)
};

struct RequestServerTimeGet : Request<PacketType::ServerTimeGet> {
    FIELDS()
};
struct ResponseServerTimeGet : Response<PacketType::ServerTimeGet> {
    DateTime ServerTime;
    FIELDS(ServerTime)
};

// Brings one record, so several openings take several packets; no request of its type is
// registered.
struct ResponseSystemContentOpen : Response<PacketType::SystemContentOpen> {
    std::shared_ptr<ContentsOpenInstance> ContentsOpen;
    FIELDS(ContentsOpen)
};

struct RequestTitleImageSchedule : Request<PacketType::TitleImageSchedule> {
    FIELDS()
};
struct ResponseTitleImageSchedule : Response<PacketType::TitleImageSchedule> {
    List<std::shared_ptr<TitleImageScheduleInstance>> Schedules;
    FIELDS(Schedules)
};

}  // namespace vyr
