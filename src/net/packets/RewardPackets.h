// The rewards of several steps, sent before the answer that they belong to.
#pragma once
#include "data/tables/RewardGood.h"
#include "net/Packet.h"

namespace vyr {

struct ResponseRewardArray : Response<PacketType::RewardArray> {
    Array<List<RewardGoodFixed>> RewardsList{Present};
    FIELDS(RewardsList)
};

}  // namespace vyr
