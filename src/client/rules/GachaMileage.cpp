// Rewards for the points that draws bring.
#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/GachaRules.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GachaInfo.h"

namespace vyr {

// None after the last.
static const GachaInfo::MileageStep* FindNextStep(uint32_t scheduleId) {
    // The way leads from the schedule to its gacha and on to the steps of the player's current
    // reward cycle; a gap anywhere gives null.
    const auto* schedule = MyPlayer()->GachaScheduleList.Find(scheduleId);
    const GachaInfo* gacha = schedule ? InfoManager::GachaInfos().Find((*schedule)->ClassId) : nullptr;
    if (!gacha) return nullptr;
    const auto* own = MyPlayer()->PlayerGachaList.Find(scheduleId);
    // A player without a record for this schedule starts in cycle 0 with 0 points.
    const auto* steps = gacha->GetMileageSteps(own ? (*own)->RewardCycle : 0);
    if (!steps) return nullptr;
    // A step reached exactly counts as done: with steps 10, 20 and 30, 20 points lead to 30. The
    // steps must ascend for this to be the nearest.
    auto next = std::ranges::find_if(
        *steps, [points = own ? (*own)->Point : 0](const auto& step) { return step.Step > points; });
    return next == steps->end() ? nullptr : &*next;
}

RewardGoodFixed GachaRules::GetGachaNextMileageReward(uint32_t scheduleId) {
    const GachaInfo::MileageStep* next = FindNextStep(scheduleId);
    return next ? next->Reward : RewardGoodFixed();
}

int32_t GachaRules::GetGachaNextMileageRewardPoint(uint32_t scheduleId) {
    // Also returned when the schedule or gacha is unknown. Adding up to 10 to it does not
    // overflow.
    constexpr int32_t outOfReach = INT32_MAX - 10;
    const GachaInfo::MileageStep* next = FindNextStep(scheduleId);
    return next ? next->Step : outOfReach;
}

}  // namespace vyr
