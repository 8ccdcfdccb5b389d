/*
 * Opens and closes an info box by scaling it. Both directions cancel the running tweens first, so
 * that a quick change of mind does not leave two of them working on the same scale.
 */
#include "lobby/onair/bets/PopupBettingRewardInfo.h"

#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"

COMPONENT(vyr::PopupBettingRewardInfo)

namespace vyr {

void PopupBettingRewardInfo::Show() {
    On();
    Tween::CancelAll(obj);
    obj->SetLocalScale({0, 0, 1});
    TweenScale(obj, {1, 1, 1}, 0.3f).Ease(EaseType::easeOutBack).RealTime();
}

void PopupBettingRewardInfo::Hide(bool useTween) {
    Tween::CancelAll(obj);
    if (!useTween) return Off();
    // Off has to wait for the end of the tween, or the shrinking would not be seen.
    TweenScale(obj, {0, 0, 1}, 0.2f).RealTime().Then(Bound(this, &PopupBettingRewardInfo::Off));
}

}  // namespace vyr
