// Events that run for a time, with their own stages.
#pragma once
#include "data/records/EventInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// Asks for the player's state in an act event and has a unit made in it. Both requests name the
// event by its ScheduleId. The first gets an ActEventInstance back, the second just the Rewards,
// so fresh state takes another RequestActEventGetMyInfo.
struct RequestActEventGetMyInfo : Request<PacketType::ActEventGetMyInfo> {
    uint32_t ScheduleId = 0;
    FIELDS(ScheduleId)
};
struct ResponseActEventGetMyInfo : Response<PacketType::ActEventGetMyInfo> {
    std::shared_ptr<ActEventInstance> ActEvent;
    FIELDS(ActEvent)
};

struct RequestActEventMakeUnit : Request<PacketType::ActEventMakeUnit> {
    uint32_t ScheduleId = 0;
    int32_t UnitClassId = 0;
    FIELDS(ScheduleId, UnitClassId)
};
struct ResponseActEventMakeUnit : Response<PacketType::ActEventMakeUnit> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

}  // namespace vyr
