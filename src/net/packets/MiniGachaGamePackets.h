// The small gacha game.
#pragma once
#include "data/records/ScheduleInstances.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "net/Packet.h"

namespace vyr {

struct ResponseMiniGachaGameAddPoint : Response<PacketType::MiniGachaGameAddPoint> {
    int32_t MiniGachaPoint = 0;
    FIELDS(MiniGachaPoint)
};

struct RequestMiniGachaGamePlay : Request<PacketType::MiniGachaGamePlay> {
    uint32_t ScheduleId = 0;
    As<uint8_t, MiniGachaGameInfo::HitResultType> HitResult{};
    FIELDS(ScheduleId, HitResult)
};

struct RequestMiniGachaGameGetMine : Request<PacketType::MiniGachaGameGetMine> {
    uint32_t ScheduleId = 0;
    FIELDS(ScheduleId)
};

struct ResponseMiniGachaGameGetSchedule : Response<PacketType::MiniGachaGameGetSchedule> {
    List<std::shared_ptr<MiniGachaGameScheduleInstance>> Schedules;
    FIELDS(Schedules)
};

}  // namespace vyr
