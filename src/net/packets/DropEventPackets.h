// Events that add to what stages drop.
#pragma once
#include "data/records/ScheduleInstances.h"
#include "net/Packet.h"

namespace vyr {

struct ResponseDropEventInfo : Response<PacketType::DropEventInfo> {
    List<std::shared_ptr<DropEventScheduleInstance>> DropEventSchedules;
    FIELDS(DropEventSchedules)
};

}  // namespace vyr
