// Mission events.
#pragma once
#include "data/records/EventInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// One event is fetched at a time, named by its id.
struct RequestQuestMissionGetMyEvent : Request<PacketType::QuestMissionGetMyEvent> {
    uint32_t EventId = 0;
    FIELDS(EventId)
};
struct ResponseQuestMissionGetMyEvent : Response<PacketType::QuestMissionGetMyEvent> {
    // The same record type comes back from the finish below, so one handler can store both.
    std::shared_ptr<QuestMissionEventInstance> QuestMissionEvent;
    FIELDS(QuestMissionEvent)
};

// Names just the event; the missions in it aren't listed by the sender.
struct RequestQuestMissionFinishEvent : Request<PacketType::QuestMissionFinishEvent> {
    uint32_t EventId = 0;
    FIELDS(EventId)
};
struct ResponseQuestMissionFinishEvent : Response<PacketType::QuestMissionFinishEvent> {
    std::shared_ptr<QuestMissionEventInstance> QuestMissionEvent;
    // Comes beside the event record, so the receiver has to apply both.
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(QuestMissionEvent, Rewards)
};

}  // namespace vyr
