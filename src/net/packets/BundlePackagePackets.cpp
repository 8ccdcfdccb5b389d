#include "net/packets/BundlePackagePackets.h"

namespace vyr {

void AddBundlePackagePackets(Packet::Table& table) {
    table.Add<RequestBundlePackageGetMine, RequestBundlePackageBuy, ResponseBundlePackageBuy>();
}

}  // namespace vyr
