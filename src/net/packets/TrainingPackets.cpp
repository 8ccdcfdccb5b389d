#include "net/packets/TrainingPackets.h"

namespace vyr {

void AddTrainingPackets(Packet::Table& table) {
    table.Add<RequestTrainingStart, RequestTrainingTakeReward, RequestTrainingTakeCoolTimeReward>();
}

}  // namespace vyr
