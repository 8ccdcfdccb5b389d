/*
 * Registers the step package packets; the notice has no request, the reward has both sides.
 */
#include "net/packets/StepPackagePackets.h"

namespace vyr {

void AddStepPackagePackets(Packet::Table& table) {
    table.Add<ResponseStepPackageNotice, RequestStepPackageTakeReward, ResponseStepPackageTakeReward>();
}

}  // namespace vyr
