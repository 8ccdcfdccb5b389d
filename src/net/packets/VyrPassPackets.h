// The season pass.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct ResponseVyrPassChangePoint : Response<PacketType::VyrPassChangePoint> {
    int32_t TotalPoint = 0;
    FIELDS(TotalPoint)
};

struct RequestVyrPassTakeReward : Request<PacketType::VyrPassTakeReward> {
    int8_t NextFreeStep = 0;
    int8_t NextPaidStep = 0;
    FIELDS(NextFreeStep, NextPaidStep)
};

struct RequestVyrPassTakeExSeasonGold : Request<PacketType::VyrPassTakeExSeasonGold> { FIELDS() };

}  // namespace vyr
