// Gacha draws.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestGachaGetScheduleList : Request<PacketType::GachaGetScheduleList> {
    FIELDS()
};
// The schedules' ids are what the buy and change requests refer to, so this list is needed first.
struct ResponseGachaGetScheduleList : Response<PacketType::GachaGetScheduleList> {
    List<std::shared_ptr<GachaScheduleInstance>> GachaSchedules;
    FIELDS(GachaSchedules)
};

struct RequestGachaBuy : Request<PacketType::GachaBuy> {
    uint32_t ScheduleId = 0;
    As<uint8_t, GachaBuyType> BuyType{};
    int32_t CurrentPickUpIndex = 0;
    // Chosen separately from BuyType, so the kind of draw doesn't settle how it is paid.
    bool UseTicket = false;
    FIELDS(ScheduleId, BuyType, CurrentPickUpIndex, UseTicket)
};
struct ResponseGachaBuy : Response<PacketType::GachaBuy> {
    std::shared_ptr<PlayerGachaInstance> PlayerGacha;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(PlayerGacha, Rewards)
};

// Sends the old index along with the new one: a change from 0 to 2 carries both, so a receiver can
// notice that its own current index differs.
struct RequestGachaChangePickUp : Request<PacketType::GachaChangePickUp> {
    uint32_t ScheduleId = 0;
    int32_t CurrentPickUpIndex = 0;
    int32_t ChangePickUpIndex = 0;
    FIELDS(ScheduleId, CurrentPickUpIndex, ChangePickUpIndex)
};
// Same members as ResponseGachaBuy, so both answers update the player's gacha record alike.
struct ResponseGachaChangePickUp : Response<PacketType::GachaChangePickUp> {
    std::shared_ptr<PlayerGachaInstance> PlayerGacha;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(PlayerGacha, Rewards)
};

}  // namespace vyr
