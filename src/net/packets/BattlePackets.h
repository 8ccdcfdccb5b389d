// A match that the server runs.
#pragma once
#include "data/records/PlayerDailyInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct ResponseBattleReward : Response<PacketType::BattleReward> {
    uint8_t BattleType = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    std::shared_ptr<PlayerDailyInstance> PlayerDaily;
    FIELDS(BattleType, Rewards, PlayerDaily)
};

struct RequestBattleLeave : Request<PacketType::BattleLeave> { FIELDS() };
struct ResponseBattleLeave : Response<PacketType::BattleLeave> { FIELDS() };

}  // namespace vyr
