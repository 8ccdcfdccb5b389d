#include "server/account/UnitConditions.h"

#include "net/packets/UnitPackets.h"
#include "server/LocalServer.h"

namespace vyr {

void PushConditions(Peer& peer, const std::function<uint8_t(const UnitInstance&)>& conditionOf) {
    constexpr int32_t pageSize = 300;
    ResponseUnitGetBuffCondition page;
    page.UnitConditions = Dict<uint64_t, uint8_t>(Present);
    for (const auto& [id, unit] : peer.Account().Units) {
        if (page.UnitConditions.Count() == pageSize) {
            peer.Push(page);
            page.UnitConditions.Clear();
        }
        page.UnitConditions.Add(id, conditionOf(*unit));
    }
    page.IsEndPage = true;
    peer.Push(page);
}

}  // namespace vyr
