/*
 * Makes the glow when it is first wanted and keeps it for later calls; hiding one that was never
 * made does nothing.
 */
#include "lobby/character/inven/RankUpGlow.h"

#include "engine/widgets/ProgressBar.h"
#include "ui/effect/CommonEffect.h"

namespace vyr {

void RankUpGlow::Show(ProgressBar& pieces, bool isShown) {
    constexpr int32_t effectId = 90134;
    if (isShown && !_effect) {
        _effect = CommonEffect::Make(pieces.GetObject()->Parent(), effectId);
        _effect->SetQueueBeside(pieces);
    }
    if (isShown)
        _effect->Play();
    else if (_effect)
        _effect->Hide();
}

}  // namespace vyr
