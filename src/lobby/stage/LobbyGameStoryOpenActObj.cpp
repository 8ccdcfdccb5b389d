/*
 * Set writes an act's number and name on the banner, and CoPlay then fades it in with an effect,
 * holds it, flattens it and switches it off, so Set has to come first.
 */
#include "lobby/stage/LobbyGameStoryOpenActObj.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::LobbyGameStoryOpenActObj)

namespace vyr {

void LobbyGameStoryOpenActObj::Set(int32_t actClassId) {
    numLabel->SetText(FormatText("{0} {1}", LanguageManager::GetText(LanguageKey::Act), actClassId % 100));
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::ActName, actClassId));
}

Routine LobbyGameStoryOpenActObj::CoPlay() {
    constexpr int32_t ActOpenEffect = 90149;
    On();
    Object* banner = nameWidget->GetObject();
    // The end of a play leaves the height scaled to 0, so without this a second play would show no
    // banner.
    banner->SetLocalScale({1, 1, 1});
    // The effect is made on the first play and reused afterwards; it is only hidden at the end.
    if (!_effect) {
        _effect = CommonEffect::Make(GetObject(), ActOpenEffect);
        _effect->SetQueueBeside(*nameWidget, -1);
    }
    _effect->Play();
    TweenValue(banner, 0.01f, 1, 0.25f, [this](float alpha) { nameWidget->SetAlpha(alpha); });
    // Includes the fade of 0.25 seconds, which leaves one second at full strength. The wait after
    // the flattening likewise outlasts its 0.25 seconds, so the banner is not switched off
    // halfway.
    co_await Seconds(1.25f);
    TweenScaleY(banner, 0, 0.25f);
    co_await Seconds(0.5f);
    _effect->Hide();
    Off();
}

}  // namespace vyr
