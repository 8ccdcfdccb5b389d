/*
 * Shows an overall value as number, fill and colour, and counts to it from the old one. Set stops
 * a running count, shows the end value and starts a new count only if the value changed and the
 * owner is active. Init must come first, as Set uses the owner.
 */
#include "ui/stat/OverallGauge.h"

#include "client/rules/StatLimits.h"
#include "core/common/FormatText.h"
#include "engine/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace vyr {

void OverallGauge::Init(Component* owner, Sprite* sprite, Label* label) {
    _owner = owner;
    _sprite = sprite;
    _label = label;
}

void OverallGauge::Set(int32_t prevStatOverall, int32_t statOverall, Type type) {
    int32_t max = type == Type::Unit ? StatLimits::Unit::MaxStatOverall() : StatLimits::Coach::MaxOverall();
    _coCount.Stop();
    Show(_sprite, _label, statOverall, max);
    if (prevStatOverall != statOverall && _owner->IsActive())
        _owner->StartRoutine(_coCount, CoCount(_sprite, _label, prevStatOverall, statOverall, max));
}

Routine OverallGauge::CoCount(Ref<Sprite> sprite, Ref<Label> label, int32_t from, int32_t to, int32_t max) {
    constexpr float Length = 0.5f;
    for (float time = 0; time < Length; time += Clock::RealDelta()) {
        // From 100 to 200, after 0.25 of the 0.5 seconds, this gives 150.
        Show(sprite, label, from + int32_t(float(to - from) * time / Length), max);
        co_await NextFrame();
    }
    // The last step of the loop can fall short of the end value.
    Show(sprite, label, to, max);
}

void OverallGauge::Show(Sprite* sprite, Label* label, int32_t value, int32_t max) {
    // Sprite or label may go away while the routine waits.
    if (!sprite || !label) return;
    Color color = StatLimits::GetOverallColor(value, max);
    sprite->SetFillAmount(max > 0 ? float(value) / float(max) : 0);
    sprite->SetColor(color);
    label->SetText(FormatText("{0:n0}", value));
    label->SetColor(StatLimits::ForLetters(color));
}

}  // namespace vyr
