/*
 * Enters the messages about bundle packages in a packet table.
 */
#include "net/packets/BundlePackagePackets.h"

namespace vyr {

void AddBundlePackagePackets(Packet::Table& table) {
    table.Add<RequestBundlePackageGetMine, ResponseBundlePackageGetMine, RequestBundlePackageBuy,
              ResponseBundlePackageBuy, ResponseBundlePackageChange>();
}

}  // namespace vyr
