/*
 * Reads a step package from its element, gathering the StepReward elements that share a step into
 * one entry.
 */
#include "data/tables/StepPackageInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void StepPackageInfo::SetData(const XElement& e) {
    PackageType = GetEnum<StepPackageType>(e, "PackageType");
    NeedCompleteStepPackage = GetInt(e, "NeedCompleteStepPackage");
    OnlyOneTime = GetBool(e, "OnlyOneTime");
    FirstRewards = RewardGoodFixed::ParseArray(e, "FirstReward");
    // The map both groups and sorts: elements for steps 2, 1, 2 become step 1, then step 2 with
    // its two rewards in file order.
    std::map<int32_t, std::vector<RewardGoodFixed>> steps;
    for (XElement reward : e.Elements("StepReward")) steps[GetInt(reward, "Step")].emplace_back(reward);
    StepRewards = Array<StepReward>(Present);
    for (auto& [step, rewards] : steps) StepRewards.push_back({step, std::move(rewards)});
    BillingId = GetInt(e, "BillingId");
    ImgId = GetInt(e, "ImgId");
    PopupType = GetInt(e, "PopupType");
    LobbyBannerId = GetInt(e, "LobbyBannerId");
}

}  // namespace vyr
