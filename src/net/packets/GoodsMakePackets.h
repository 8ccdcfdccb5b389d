// Making goods.
#pragma once
#include "data/records/ScheduleInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestGoodsMakeGetSchedule : Request<PacketType::GoodsMakeGetSchedule> { FIELDS() };

struct RequestGoodsMakePlay : Request<PacketType::GoodsMakePlay> {
    uint32_t ScheduleId = 0;
    Array<uint64_t> UseOverallUnitIds;
    FIELDS(ScheduleId, UseOverallUnitIds)
};

}  // namespace vyr
