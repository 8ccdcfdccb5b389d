// Event stages.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestEventStageGetMyInfo : Request<PacketType::EventStageGetMyInfo> {
    // Identifies the schedule of the event, not a single stage.
    uint32_t EventStageScheduleId = 0;
    FIELDS(EventStageScheduleId)
};

}  // namespace vyr
