/*
 * Registers the training packets in pairs: the start, the reward of the training and the cool time
 * reward.
 */
#include "net/packets/TrainingPackets.h"

namespace vyr {

void AddTrainingPackets(Packet::Table& table) {
    table.Add<RequestTrainingStart, ResponseTrainingStart, RequestTrainingTakeReward,
              ResponseTrainingTakeReward, RequestTrainingTakeCoolTimeReward,
              ResponseTrainingTakeCoolTimeReward>();
}

}  // namespace vyr
