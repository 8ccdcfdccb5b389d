/*
 * Decides whether a new overall number is worth a celebration, and plays it. Set compares it with
 * the last one and starts CoShow only for a rise of the same character; anything else stops what
 * is playing. CoShow shows the old number first, then swaps in the new one together with the hit
 * effect.
 */
#include "lobby/character/detail/OverallRise.h"

#include <utility>

#include "core/common/FormatText.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetTween.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::OverallRise)

namespace vyr {

void OverallRise::OnWake() { overallChangeObj->SetAlpha(0); }

void OverallRise::Set(int32_t classId, int32_t overall, std::optional<int32_t> before) {
    // A class id of 0 means nothing was set yet. The first number is then compared with itself and
    // shows nothing, unless before is given. Later, 80 followed by 85 for the same id plays from
    // 80 to 85.
    bool isSame = _classId == 0 || _classId == classId;
    int32_t from = before.value_or(_classId == 0 ? overall : _overall);
    _classId = classId;
    _overall = overall;
    if (!isSame || from >= overall) return Stop();
    // Only the routine is stopped, not Stop() called, as that would wipe the delay meant for this
    // celebration.
    _show.Stop();
    StartRoutine(_show, CoShow(from));
}

void OverallRise::PlayEffect(Ref<CommonEffect>& effect, int32_t effectId) {
    CommonEffect::PlayAt(effect, overallEffectObj, effectId);
}

Routine OverallRise::CoShow(int32_t before) {
    constexpr int32_t ModelEffect = 90237, TextHitEffect = 90238, TextLoopEffect = 90239;
    constexpr float Fade = 0.33f, Rise = 110;
    Object* label = overallChangeLabel->GetObject();
    overallChangeObj->SetAlpha(0);
    overallChangeLabel->SetText(FormatText("{0:n0}", before));
    label->SetLocalPosition({0, -Rise, 0});
    // Taken and cleared in one step, so the delay counts for one celebration only.
    if (float delay = std::exchange(_delay, 0.0f); delay > 0) co_await Seconds(delay);
    PlayEffect(_modelEffect, ModelEffect);
    co_await Seconds(1.9f);
    TweenAlpha(overallChangeObj->GetObject(), 1, Fade);
    TweenY(label, 0, Fade);
    co_await Seconds(Fade + 0.66f);
    PlayEffect(_textHitEffect, TextHitEffect);
    PlayEffect(_textLoopEffect, TextLoopEffect);
    overallChangeLabel->SetText(FormatText("{0:n0}", _overall));
    co_await Seconds(2.33f);
    TweenAlpha(overallChangeObj->GetObject(), 0, Fade);
    co_await Seconds(Fade);
    HideEffects();
}

void OverallRise::HideEffects() {
    for (const Ref<CommonEffect>& effect : {_modelEffect, _textHitEffect, _textLoopEffect}) {
        if (effect) effect->Hide();
    }
}

void OverallRise::Stop() {
    _show.Stop();
    HideEffects();
    // The fade runs apart from the routine. Left alone, it could bring the label back after it was
    // hidden.
    Tween::CancelAll(overallChangeObj->GetObject());
    overallChangeObj->SetAlpha(0);
    _delay = 0;
}

}  // namespace vyr
