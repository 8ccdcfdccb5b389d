// Bundles of packages.
#pragma once
#include "data/records/StoreInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// Asks for the player's bundle package and buys from it. Both requests name the bundle by a
// schedule id, and buying adds an index. The purchase answers with Rewards alone; the
// BundlePackageInstance comes with ResponseBundlePackageGetMine or with
// ResponseBundlePackageChange, which has no request.
struct RequestBundlePackageGetMine : Request<PacketType::BundlePackageGetMine> {
    uint32_t BundlePackageScheduleId = 0;
    FIELDS(BundlePackageScheduleId)
};
struct ResponseBundlePackageGetMine : Response<PacketType::BundlePackageGetMine> {
    std::shared_ptr<BundlePackageInstance> BundlePackage;
    FIELDS(BundlePackage)
};

struct RequestBundlePackageBuy : Request<PacketType::BundlePackageBuy> {
    uint32_t BundleScheduleId = 0;
    uint8_t BundlePackageIndex = 0;
    FIELDS(BundleScheduleId, BundlePackageIndex)
};
struct ResponseBundlePackageBuy : Response<PacketType::BundlePackageBuy> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct ResponseBundlePackageChange : Response<PacketType::BundlePackageChange> {
    std::shared_ptr<BundlePackageInstance> BundlePackage;
    FIELDS(BundlePackage)
};

}  // namespace vyr
