// Rewards for coming back and for staying.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestAttendanceTakeReward : Request<PacketType::AttendanceTakeReward> {
    uint32_t EventScheduleId = 0;
    uint8_t NextRewardStep = 0;
    FIELDS(EventScheduleId, NextRewardStep)
};

struct RequestAttendanceTakeContinueReward : Request<PacketType::AttendanceTakeContinueReward> {
    int32_t TakeCnt = 0;
    FIELDS(TakeCnt)
};

struct RequestAttendanceTakeTimeReward : Request<PacketType::AttendanceTakeTimeReward> {
    uint8_t NextPlayingReward = 0;
    FIELDS(NextPlayingReward)
};

}  // namespace vyr
