#include "net/packets/StorePackets.h"

namespace vyr {

void AddStorePackets(Packet::Table& table) {
    table.Add<RequestStoreBuy, ResponseStoreBuy, RequestStoreGetLimits, RequestStoreGetRandomGoods,
              ResponseStoreGetEventSchedule, RequestStoreGetPlayerShop, RequestStoreForceChangeRandomGoods>();
}

}  // namespace vyr
