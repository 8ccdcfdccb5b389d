// Packages that unfold in steps.
#pragma once
#include "data/records/StoreInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// Registered without a request of its type, and brings one package at a time.
struct ResponseStepPackageNotice : Response<PacketType::StepPackageNotice> {
    std::shared_ptr<StepPackageInstance> StepPackage;
    FIELDS(StepPackage)
};

struct RequestStepPackageTakeReward : Request<PacketType::StepPackageTakeReward> {
    int32_t StepPackageClassId = 0;
    // An absolute step, not a difference: 3 asks for step 3, whatever was taken before.
    uint8_t NextRewardStep = 0;
    FIELDS(StepPackageClassId, NextRewardStep)
};
struct ResponseStepPackageTakeReward : Response<PacketType::StepPackageTakeReward> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

}  // namespace vyr
