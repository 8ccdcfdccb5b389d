/*
 * Fills one step of the points bar: Set gives it its points and reward, and SetIcon, which needs
 * the icon that Set made, ticks it by the points before and after the draw.
 */
#include "lobby/gacha/show/GachaShowTotalResultMileageIcon.h"

#include "core/common/FormatText.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::GachaShowTotalResultMileageIcon)

namespace vyr {

void GachaShowTotalResultMileageIcon::Set(const GachaInfo::MileageStep& mileageStep, bool isLast) {
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj, 20, 0.3f, nullptr, false);
    iconObj->SetLocalScale(glm::vec3(isLast ? 1.2f : 1.0f));
    pointLabel->SetText(FormatText("{0:n0}", mileageStep.Step));
    _icon->Set(mileageStep.Reward);
}

// Reached before: ticked. Reached by this draw: the tick fills now.
void GachaShowTotalResultMileageIcon::SetIcon(int32_t rewardPoint, int32_t prevPoint, int32_t currPoint) {
    // A fill still running would write over what is set below.
    Tween::CancelAll(GetObject());
    // Exact points are enough: for a step at 100, going from 90 to 100 fills the tick, while
    // starting at 100 shows it full at once.
    bool wasReached = prevPoint >= rewardPoint, isReached = currPoint >= rewardPoint;
    checkSprite->SetActive(wasReached || isReached);
    auto show = [this](float part) {
        _icon->SetAlpha(1 - 0.4f * part);
        checkSprite->SetFillAmount(part);
        checkSprite->SetAlpha((1 + part) / 2);
    };
    show(wasReached ? 1 : 0);
    if (!wasReached && isReached) TweenValue(GetObject(), 0, 1, 0.3f, show);
}

}  // namespace vyr
