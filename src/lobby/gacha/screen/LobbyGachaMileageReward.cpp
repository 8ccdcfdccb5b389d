/*
 * Draws the mileage bar of a draw. Refresh takes the player's points and the steps of his reward
 * cycle, sets one marker for each step along the bar and fills it up to the points; each marker
 * shows its reward and whether it is reached.
 */
#include "lobby/gacha/screen/LobbyGachaMileageReward.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyGachaMileageReward)
COMPONENT(vyr::LobbyGachaMileageRewardObj)

namespace vyr {

void LobbyGachaMileageReward::Refresh(const GachaScheduleInstance& schedule) {
    const auto* found = MyPlayer()->PlayerGachaList.Find(schedule.Id);
    // A player without a record for this draw gets a default one.
    const PlayerGachaInstance own = found ? **found : PlayerGachaInstance();
    const auto* steps = InfoManager::GachaInfos().At(schedule.ClassId)->GetMileageSteps(own.RewardCycle);
    // The last step is the full length of the bar and divides below, so it must be above 0.
    bool hasSteps = steps && !steps->empty() && steps->back().Step > 0;
    SetActive(hasSteps);
    if (!hasSteps) return;
    float end = steps->back().Step;
    Rect bar = progressBar->Area();
    _objList.Show(*rewardPattern, int(steps->size()), [&](int i, LobbyGachaMileageRewardObj& obj) {
        const GachaInfo::MileageStep& step = (*steps)[size_t(i)];
        // With RewardStep 2, 60 points and steps at 50 and 100, only the first is reached.
        obj.Set(step, size_t(i) + 1 == steps->size(), i < own.RewardStep && own.Point >= step.Step);
        // If the last step is 200 and the bar 400 wide, a step of 50 sits 100 from the left edge.
        obj.GetObject()->SetLocalPosition(
            {bar.x + bar.width * float(step.Step) / end, bar.y + bar.height / 2, 0});
    });
    progressBar->SetValue(float(own.Point) / end);
    pointLabel->SetText(FormatText("{0}/{1}", own.Point, steps->back().Step));
}

void LobbyGachaMileageRewardObj::Set(const GachaInfo::MileageStep& step, bool isLast, bool isReached) {
    // Set may run again on the same marker, which keeps its icon.
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj, 20, 0.3f, nullptr, false);
    _icon->Set(step.Reward);
    _icon->SetAlpha(isReached ? 0.6f : 1);
    iconObj->SetLocalScale(glm::vec3(isLast ? 1.2f : 1.0f));
    pointLabel->SetText(FormatText("{0:n0}", step.Step));
    checkSprite->SetActive(isReached);
}

}  // namespace vyr
