#include "net/packets/PackagePackets.h"

namespace vyr {

void AddPackagePackets(Packet::Table& table) {
    table.Add<RequestPackageGetMine, ResponsePackageChangeMine, ResponsePackagePopupOpen>();
}

}  // namespace vyr
