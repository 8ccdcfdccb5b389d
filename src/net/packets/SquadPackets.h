// Rewards for complete squads.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestSquadTakeReward : Request<PacketType::SquadTakeReward> {
    uint8_t NextRewardProgress = 0;
    FIELDS(NextRewardProgress)
};

}  // namespace vyr
