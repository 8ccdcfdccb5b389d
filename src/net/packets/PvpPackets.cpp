#include "net/packets/PvpPackets.h"

namespace vyr {

void AddPvpPackets(Packet::Table& table) {
    table.Add<RequestPvpMatchStart, ResponsePvpMatchStart, RequestPvpGetInfo, RequestPvpGetReward,
              ResponsePvpGetReward, RequestPvpTakeDailyReward, ResponsePvpTakeDailyReward,
              RequestPvpGetDefRecord, ResponsePvpGetDefRecord, ResponsePvpResult,
              RequestPvpTakeCoolTimeReward, ResponsePvpTakeCoolTimeReward, ResponsePvpStackCoinInfo,
              RequestPvpMatchClear, RequestPvpForceChangeTargets, ResponsePvpForceChangeTargets>();
}

}  // namespace vyr
