#include "net/packets/RealPvpPackets.h"

namespace vyr {

void AddRealPvpPackets(Packet::Table& table) {
    table.Add<RequestRealPvpStart, ResponseRealPvpStart, RequestRealPvpStartCancel,
              ResponseRealPvpStartCancel, RequestRealPvpGetMyTimeBox, RequestRealPvpBuyNewBoxSlot,
              ResponseRealPvpResult, ResponseRealPvpTierStepReward, RequestRealPvpStartOpenTimeBox,
              RequestRealPvpTakeTimeBoxReward, RequestRealPvpEmoticonGetList>();
}

}  // namespace vyr
