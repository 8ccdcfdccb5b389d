/*
 * Registers the store packets in the packet table. The buy limit and the event schedule are listed
 * as responses only; the others come in pairs.
 */
#include "net/packets/StorePackets.h"

namespace vyr {

void AddStorePackets(Packet::Table& table) {
    table.Add<RequestStoreBuy, ResponseStoreBuy, RequestStoreGetLimits, ResponseStoreGetLimits,
              ResponseStoreBuyLimit, RequestStoreGetRandomGoods, ResponseStoreGetRandomGoods,
              ResponseStoreGetEventSchedule, RequestStoreGetPlayerShop, ResponseStoreGetPlayerShop,
              RequestStoreForceChangeRandomGoods, ResponseStoreForceChangeRandomGoods>();
}

}  // namespace vyr
