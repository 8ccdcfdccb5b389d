/*
 * Enters the package request and the three package answers in the packet table.
 */
#include "net/packets/PackagePackets.h"

namespace vyr {

void AddPackagePackets(Packet::Table& table) {
    table.Add<RequestPackageGetMine, ResponsePackageGetMine, ResponsePackageChangeMine,
              ResponsePackagePopupOpen>();
}

}  // namespace vyr
