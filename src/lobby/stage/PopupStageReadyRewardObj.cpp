/*
 * Dresses one item icon as a stage reward: its size, how it is won, and a cover once it is taken.
 * Init makes the icon that both Set and SetIconPressReleaseAction write to, so it has to run
 * before them.
 */
#include "lobby/stage/PopupStageReadyRewardObj.h"

#include "data/records/StageInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupStageReadyRewardObj)

namespace vyr {

namespace {

constexpr float IconScale = 0.52f, PersonScale = 0.46f;

// Goods shown as a person get the smaller PersonScale in Set; a type not listed here gets
// IconScale.
bool IsPerson(GoodType type) {
    switch (type) {
        case GoodType::Unit:
        case GoodType::UnitPiece:
        case GoodType::UnitOrPiece:
        case GoodType::Coach:
        case GoodType::CoachPiece:
        case GoodType::CoachOrPiece:
        case GoodType::RandomUnit:
        case GoodType::RandomUnitPiece:
        case GoodType::RandomUnitOrPiece: return true;
        default: return false;
    }
}

}  // namespace

void PopupStageReadyRewardObj::Init() {
    _icon = MakeIcon<CommonItemIcon>(iconObj, 30, IconScale, nullptr, true);
}

void PopupStageReadyRewardObj::SetIconPressReleaseAction(std::function<void()> press,
                                                         std::function<void()> release) {
    // One of the two is called at every change of the finger without a check, so both must be set:
    // calling an empty std::function throws.
    _icon->collider->Pressed.Add([=](TouchBox&, bool isDown) { isDown ? press() : release(); });
}

void PopupStageReadyRewardObj::Set(const StageReward& reward, int32_t clearStar, bool isDropUp) {
    using enum StageClearRewardStarType;
    constexpr auto all = static_cast<int32_t>(StageClearInstance::Star::Star_All);
    _icon->Set(reward.Good);
    _icon->SetScale(IsPerson(reward.Good.Type) ? PersonScale : IconScale);
    // First-win and all-star goods stay without the drop-up mark even while isDropUp is set.
    _icon->SetDropUp(isDropUp && reward.StarType != OneStar && reward.StarType != AllStar);
    _icon->countLabel->SetActive(reward.IsCountShown);
    luckObj->SetActive(!reward.IsCountShown);
    oneStarObj->SetActive(reward.StarType == OneStar);
    allStarObj->SetActive(reward.StarType == AllStar);
    // Any clearStar but 0 takes the first-win good, while the all-star good needs exactly
    // Star_All. Rewards of other star types are not covered, however often the stage was won.
    bool isTaken =
        (reward.StarType == OneStar && clearStar) || (reward.StarType == AllStar && clearStar == all);
    rewardCover->SetActive(isTaken);
    checkSprite->SetActive(isTaken);
}

}  // namespace vyr
