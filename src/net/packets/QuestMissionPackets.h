// Mission events.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestQuestMissionGetMyEvent : Request<PacketType::QuestMissionGetMyEvent> {
    uint32_t EventId = 0;
    FIELDS(EventId)
};

struct RequestQuestMissionFinishEvent : Request<PacketType::QuestMissionFinishEvent> {
    uint32_t EventId = 0;
    FIELDS(EventId)
};

}  // namespace vyr
