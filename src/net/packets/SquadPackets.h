// Rewards for complete squads.
#pragma once
#include "data/records/ItemInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestSquadTakeReward : Request<PacketType::SquadTakeReward> {
    // Names the progress step itself rather than one more, so the same request sent twice still
    // names the same step.
    uint8_t NextRewardProgress = 0;
    FIELDS(NextRewardProgress)
};
struct ResponseSquadTakeReward : Response<PacketType::SquadTakeReward> {
    std::shared_ptr<SquadInstance> Squad;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Squad, Rewards)
};

}  // namespace vyr
