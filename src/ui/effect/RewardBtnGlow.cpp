/*
 * Hangs a glow below a sprite's object and finds it again by the name of its own object, so that
 * no pointer has to be kept. Show chooses between playing the glow and destroying it.
 */
#include "ui/effect/RewardBtnGlow.h"

#include <array>

#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"

namespace vyr {

static constexpr const char* GlowName = "rewardBtnGlow";
static constexpr std::array Glows = {90135};  // the effect of each kind

static CommonEffect* FindGlow(const Sprite& sprite) {
    Object* object = sprite.GetObject()->FindPath(GlowName);
    return object ? object->GetComponent<CommonEffect>() : nullptr;
}

void RewardBtnGlow::PlayGlowEffect(Sprite& sprite, int32_t kind) {
    CommonEffect* glow = FindGlow(sprite);
    if (!glow) {
        // Kinds count from 1, so kind 1 reads index 0. A kind outside the array makes at() throw.
        glow = CommonEffect::Make(sprite.GetObject(), Glows.at(size_t(kind - 1)));
        // FindGlow looks for this name; without it each call would make another glow.
        glow->GetObject()->SetName(GlowName);
        glow->SetQueueBeside(sprite);  // popups open over both
    }
    if (!glow->IsPlaying()) glow->Play();
}

void RewardBtnGlow::HideGlowEffect(Sprite& sprite) {
    if (CommonEffect* glow = FindGlow(sprite)) glow->GetObject()->Destroy();
}

void RewardBtnGlow::Show(const Component& button, bool isReady) {
    Sprite& sprite = *button.GetComponent<Sprite>();
    isReady ? PlayGlowEffect(sprite) : HideGlowEffect(sprite);
}

}  // namespace vyr
