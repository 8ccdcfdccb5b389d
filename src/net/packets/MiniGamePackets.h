// The serve game.
#pragma once
#include "data/tables/RewardGood.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestMiniGamePlay : Request<PacketType::MiniGamePlay> {
    // A plain byte without an enum, so the type itself rules out no value.
    uint8_t Result = 0;
    FIELDS(Result)
};
// Holds one good for a single play; the Rewards record comes with the finish.
struct ResponseMiniGamePlay : Response<PacketType::MiniGamePlay> {
    std::shared_ptr<RewardGoodFixed> ResultGood;
    FIELDS(ResultGood)
};

// Empty, so it sends no result or total of its own.
struct RequestMiniGameFinish : Request<PacketType::MiniGameFinish> {
    FIELDS()
};
struct ResponseMiniGameFinish : Response<PacketType::MiniGameFinish> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

}  // namespace vyr
