// The season pass.
#pragma once
#include "data/records/VyrPassInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// No request of its type is registered, so a handler must cope with it at a time it didn't choose.
struct ResponseVyrPassGetMyInfo : Response<PacketType::VyrPassGetMyInfo> {
    std::shared_ptr<VyrPassInstance> VyrPass;
    FIELDS(VyrPass)
};

struct ResponseVyrPassChangePoint : Response<PacketType::VyrPassChangePoint> {
    // A total, not a gain: it replaces the old number and isn't added to it.
    int32_t TotalPoint = 0;
    FIELDS(TotalPoint)
};

struct RequestVyrPassTakeReward : Request<PacketType::VyrPassTakeReward> {
    // Signed bytes, so a step can be at most 127; the free and the paid steps are counted apart.
    int8_t NextFreeStep = 0;
    int8_t NextPaidStep = 0;
    FIELDS(NextFreeStep, NextPaidStep)
};
struct ResponseVyrPassTakeReward : Response<PacketType::VyrPassTakeReward> {
    std::shared_ptr<VyrPassInstance> VyrPass;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(VyrPass, Rewards)
};

struct ResponseVyrPassStartNewSeason : Response<PacketType::VyrPassStartNewSeason> {
    std::shared_ptr<VyrPassInstance> NewVyrPass;
    FIELDS(NewVyrPass)
};

struct RequestVyrPassTakeExSeasonGold : Request<PacketType::VyrPassTakeExSeasonGold> {
    FIELDS()
};
struct ResponseVyrPassTakeExSeasonGold : Response<PacketType::VyrPassTakeExSeasonGold> {
    std::shared_ptr<VyrPassInstance> NewVyrPass;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(NewVyrPass, Rewards)
};

}  // namespace vyr
