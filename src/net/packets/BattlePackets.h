// A match that the server runs.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/tables/Rewards.h"
#include "match/rules/VyrBattleNotice.h"
#include "match/rules/VyrBattleOrder.h"
#include "net/Packet.h"

namespace vyr {

// Wraps the data of a running match for the network: notices come in, orders go out, and the
// reward and leaving have messages of their own. Only leaving is a pair; an order has no response
// of its own type here.
struct ResponseBattleNotice : Response<PacketType::BattleNotice> {
    VyrBattleNotice NoticeData;
    FIELDS(NoticeData)
};

struct RequestBattleOrder : Request<PacketType::BattleOrder> {
    // Held by value, so IVyrBattleOrder can't be an abstract class, whatever its name suggests.
    IVyrBattleOrder OrderData;
    FIELDS(OrderData)
};

struct ResponseBattleReward : Response<PacketType::BattleReward> {
    As<uint8_t, vyr::BattleType> BattleType{};
    std::shared_ptr<vyr::Rewards> Rewards;
    std::shared_ptr<PlayerDailyInstance> PlayerDaily;
    FIELDS(BattleType, Rewards, PlayerDaily)
};

struct RequestBattleLeave : Request<PacketType::BattleLeave> {
    FIELDS()
};
struct ResponseBattleLeave : Response<PacketType::BattleLeave> {
    FIELDS()
};

}  // namespace vyr
