/*
 * Gives the reveal panels their shared frame: Init, Show, CoShow and Hide keep the state and pass
 * on to the hooks of the subclass, while Pause and CoShowIcon let a tap cut the waiting short.
 */
#include "lobby/gacha/show/GachaShowGoodResult.h"

#include "engine/Clock.h"
#include "engine/widgets/UiElement.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/gacha/show/GachaShowManager.h"

namespace vyr {

void GachaShowGoodResult::Init(GachaShowManager* manager) {
    _manager = manager;
    InitDetail();
}

void GachaShowGoodResult::Show(const RewardGoodFixed& good) {
    On();
    _isShow = true;
    ShowDetail(good);
}

Routine GachaShowGoodResult::CoFirstShow() { co_await CoFirstShowDetail(); }
// The good is taken by value, so the routine still has it after the caller's own is gone.
Routine GachaShowGoodResult::CoShow(RewardGoodFixed good) { co_await CoShowDetail(good); }

void GachaShowGoodResult::Hide() {
    // Routines that wait on IsShow go on because of this.
    _isShow = false;
    HideDetail();
    Off();
}

bool GachaShowGoodResult::IsHurried() const { return _manager->IsHurried(); }

Wait GachaShowGoodResult::Pause(float seconds) const {
    return Until(
        [this, end = Clock::Time() + double(seconds)] { return Clock::Time() >= end || IsHurried(); });
}

static void ShowWhole(Object& part) {
    // After a tap the tweens are still under way; they must stop before the final values are set,
    // or they would overwrite them.
    Tween::CancelAll(&part);
    part.SetLocalScale(glm::vec3(1));
    if (UiElement* element = part.GetComponent<UiElement>()) element->SetAlpha(1);
}

Routine GachaShowGoodResult::CoShowIcon(Ref<Object> part, float startScale, float time, float delay) {
    part->On();
    part->SetLocalScale({startScale, startScale, 1});
    if (UiElement* element = part->GetComponent<UiElement>()) element->SetAlpha(0);
    TweenAlpha(part, 1, time);
    TweenScale(part, glm::vec3(1), time).Ease(EaseType::easeInCirc);
    co_await Pause(time);
    ShowWhole(*part);
    // The delay follows the part and holds back the next one.
    if (delay > 0) co_await Pause(delay);
}

}  // namespace vyr
