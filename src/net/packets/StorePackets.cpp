#include "net/packets/StorePackets.h"

namespace vyr {

void AddStorePackets(Packet::Table& table) {
    table.Add<RequestStoreBuy, ResponseStoreBuy, RequestStoreGetLimits, ResponseStoreBuyLimit,
              RequestStoreGetRandomGoods, ResponseStoreGetEventSchedule, RequestStoreGetPlayerShop,
              ResponseStoreGetPlayerShop, RequestStoreForceChangeRandomGoods,
              ResponseStoreForceChangeRandomGoods>();
}

}  // namespace vyr
