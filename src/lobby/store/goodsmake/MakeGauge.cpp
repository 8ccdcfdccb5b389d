/*
 * Moves a bar and its label to the amount chosen, and plays the timed show when the good is made.
 * Show and CoMake share _tween, so whichever writes the bar next must first stop the running
 * movement. SetTarget creates the icon that CoMake later bursts, so it has to come first.
 */
#include "lobby/store/goodsmake/MakeGauge.h"

#include "core/common/FormatText.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::MakeGauge)

namespace vyr {

// The caller's Ref is the cache: an empty one is filled, a filled one is started again with the
// new id.
void PlayEffectOn(Widget& widget, Ref<CommonEffect>& effect, int32_t effectId) {
    constexpr int Front = 30;
    if (effect)
        effect->Init(effectId);
    else
        effect = CommonEffect::Make(widget.GetObject(), effectId);
    effect->SetQueueBeside(widget, Front);
    effect->Play();
}

void MakeGauge::SetTarget(const RewardGoodFixed& good) {
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(targetItemIconObj.Get(), 10, 0.55f, nullptr, false);
    _icon->Set(good);
}

void MakeGauge::SetText(int32_t count, int32_t needed) {
    progressLabel->SetText(FormatText("{0:n0}/{1:n0}", count, needed));
}

// The bar stops at full while the label shows the true sum: 150 of 200 gives 0.75, 250 of 200
// gives 1. A need of 0 counts as full and avoids the division.
void MakeGauge::Show(int32_t count, int32_t needed) {
    constexpr float Seconds = 0.3f;
    SetText(count, needed);
    _tween.Cancel();
    _tween = TweenValue(progressBar->GetObject(), progressBar->Value(),
                        needed > 0 ? std::min(float(count) / float(needed), 1.0f) : 1, Seconds,
                        [this](float value) { progressBar->SetValue(value); });
}

void MakeGauge::Flash() {
    constexpr float Seconds = 0.2f;
    Tween::CancelAll(flashSprite->GetObject());
    flashSprite->SetAlpha(0);
    TweenAlpha(flashSprite->GetObject(), 1, Seconds).ThereAndBack(1);
}

Routine MakeGauge::CoMake(int32_t needed, int32_t progressEffectId, bool isComplete) {
    constexpr int32_t IconEffect = 90096;
    SoundManager::PlaySfxSound(ExceptionSfxType::GachaUpgradeUnitBuff);
    co_await Seconds(0.6f);
    if (!isComplete) co_return;
    PlayEffectOn(*progressBar, _progressEffect, progressEffectId);
    co_await Seconds(0.3f);
    // A movement still running would overwrite the zero set next.
    _tween.Cancel();
    progressBar->SetValue(0);
    SetText(0, needed);
    co_await Seconds(0.2f);
    PlayEffectOn(*_icon->widget, _iconEffect, IconEffect);
    SoundManager::PlaySfxSound(ExceptionSfxType::GachaUpgradeUnitIconic);
    co_await Seconds(0.95f);
}

}  // namespace vyr
