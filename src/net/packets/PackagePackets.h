// Packages that a player may buy.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestPackageGetMine : Request<PacketType::PackageGetMine> { FIELDS() };

}  // namespace vyr
