/*
 * Registers the packets of real-time matches and time boxes in the packet table with a single Add
 * call. A struct declared in the header isn't registered by that alone; it has to be named in this
 * list as well.
 */
#include "net/packets/RealPvpPackets.h"

namespace vyr {

void AddRealPvpPackets(Packet::Table& table) {
    table.Add<RequestRealPvpStart, ResponseRealPvpStart, RequestRealPvpStartCancel,
              ResponseRealPvpStartCancel, RequestRealPvpGetMyTimeBox, ResponseRealPvpGetMyTimeBox,
              ResponseRealPvpUpdateTimeBoxSlot, RequestRealPvpBuyNewBoxSlot, ResponseRealPvpBuyNewBoxSlot,
              ResponseRealPvpResult, ResponseRealPvpTierStepReward, RequestRealPvpStartOpenTimeBox,
              ResponseRealPvpStartOpenTimeBox, RequestRealPvpTakeTimeBoxReward,
              ResponseRealPvpTakeTimeBoxReward, RequestRealPvpEmoticonGetList>();
}

}  // namespace vyr
