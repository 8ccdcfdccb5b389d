// Training of units while the player is away.
#pragma once
#include "data/records/GachaInstances.h"
#include "data/records/StageInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// Names no unit, so the choice of what is trained isn't made in this packet.
struct RequestTrainingStart : Request<PacketType::TrainingStart> {
    FIELDS()
};
struct ResponseTrainingStart : Response<PacketType::TrainingStart> {
    std::shared_ptr<TrainingInstance> Training;
    FIELDS(Training)
};

struct RequestTrainingTakeReward : Request<PacketType::TrainingTakeReward> {
    FIELDS()
};
// Brings the training record along with the rewards, so both have to be taken over from one
// answer.
struct ResponseTrainingTakeReward : Response<PacketType::TrainingTakeReward> {
    std::shared_ptr<TrainingInstance> Training;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Training, Rewards)
};

struct RequestTrainingTakeCoolTimeReward : Request<PacketType::TrainingTakeCoolTimeReward> {
    // The cool time rewards are told apart by this class id, while RequestTrainingTakeReward needs
    // no id at all.
    int32_t CoolTimeClassId = 0;
    FIELDS(CoolTimeClassId)
};
struct ResponseTrainingTakeCoolTimeReward : Response<PacketType::TrainingTakeCoolTimeReward> {
    std::shared_ptr<CoolTimeRewardInstance> CoolTimeReward;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(CoolTimeReward, Rewards)
};

}  // namespace vyr
