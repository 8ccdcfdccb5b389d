// Making goods.
#pragma once
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestGoodsMakeGetSchedule : Request<PacketType::GoodsMakeGetSchedule> {
    FIELDS()
};
// Schedules and the player's records are separate lists that may differ in length, so don't pair
// them by position.
struct ResponseGoodsMakeGetSchedule : Response<PacketType::GoodsMakeGetSchedule> {
    List<std::shared_ptr<GoodsMakeScheduleInstance>> Schedules;
    List<std::shared_ptr<PlayerGoodsMakeInstance>> PlayerGoodsMakes;
    FIELDS(Schedules, PlayerGoodsMakes)
};

struct RequestGoodsMakePlay : Request<PacketType::GoodsMakePlay> {
    uint32_t ScheduleId = 0;
    // Ids of single units, 64 bits wide, not class ids: two units of one class are told apart.
    Array<uint64_t> UseOverallUnitIds;
    FIELDS(ScheduleId, UseOverallUnitIds)
};
struct ResponseGoodsMakePlay : Response<PacketType::GoodsMakePlay> {
    std::shared_ptr<vyr::Rewards> Rewards;
    std::shared_ptr<PlayerGoodsMakeInstance> PlayerGoodsMake;
    FIELDS(Rewards, PlayerGoodsMake)
};

}  // namespace vyr
