// Bundles of packages.
#pragma once
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestBundlePackageGetMine : Request<PacketType::BundlePackageGetMine> {
    uint32_t BundlePackageScheduleId = 0;
    FIELDS(BundlePackageScheduleId)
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

}  // namespace vyr
