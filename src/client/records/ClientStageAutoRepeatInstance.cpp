/*
 * Gathers a run's rewards as they come and adds them up only when the list is asked for.
 */
#include "client/records/ClientStageAutoRepeatInstance.h"

#include <algorithm>

namespace vyr {

void ClientStageAutoRepeatInstance::SetAutoRepeat(bool isOn) {
    IsAutoRepeat = isOn;
    // Turning the run off keeps the rewards, so they can still be read afterwards.
    if (isOn) _rewards.clear();
}

void ClientStageAutoRepeatInstance::AddReward(const std::vector<RewardGoodFixed>& rewards) {
    _rewards.insert(_rewards.end(), rewards.begin(), rewards.end());
}

std::vector<RewardGoodFixed> ClientStageAutoRepeatInstance::GetRewardList() const {
    std::vector<RewardGoodFixed> merged;
    for (const RewardGoodFixed& reward : _rewards) {
        // Type and both values must match: counts of 3 and 2 of one good give a single entry of 5,
        // at the place of the first.
        auto same = std::ranges::find_if(merged, [&](const RewardGoodFixed& one) {
            return one.Type == reward.Type && one.TypeValue == reward.TypeValue &&
                   one.TypeValue2 == reward.TypeValue2;
        });
        if (same != merged.end())
            same->Count += reward.Count;
        else
            merged.push_back(reward);
    }
    return merged;
}

}  // namespace vyr
