// Packages that a player may buy.
#pragma once
#include "data/records/StoreInstances.h"
#include "net/Packet.h"

namespace vyr {

struct RequestPackageGetMine : Request<PacketType::PackageGetMine> {
    FIELDS()
};
struct ResponsePackageGetMine : Response<PacketType::PackageGetMine> {
    // The packages come in pages, and the receiver gathers them until this flag is true.
    bool IsEndPage = false;
    Array<std::shared_ptr<PackageInstance>> PackageList{Present};
    FIELDS(IsEndPage, PackageList)
};

// One package sent without a request of its own kind, so a receiver must be ready for it at any
// time.
struct ResponsePackageChangeMine : Response<PacketType::PackageChangeMine> {
    std::shared_ptr<PackageInstance> Package;
    FIELDS(Package)
};

struct ResponsePackagePopupOpen : Response<PacketType::PackagePopupOpen> {
    // A different record type from PackageInstance, so it can't be put in the PackageList.
    std::shared_ptr<PackagePopupInstance> PackagePopup;
    FIELDS(PackagePopup)
};

}  // namespace vyr
