// Training of units while the player is away.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestTrainingStart : Request<PacketType::TrainingStart> { FIELDS() };

struct RequestTrainingTakeReward : Request<PacketType::TrainingTakeReward> { FIELDS() };

struct RequestTrainingTakeCoolTimeReward : Request<PacketType::TrainingTakeCoolTimeReward> {
    int32_t CoolTimeClassId = 0;
    FIELDS(CoolTimeClassId)
};

}  // namespace vyr
