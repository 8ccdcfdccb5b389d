#include "ui/effect/RewardBtnGlow.h"

#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"

namespace vyr {

static constexpr const char* GlowName = "rewardBtnGlow";

static CommonEffect* FindGlow(const Sprite& sprite) {
    Object* object = sprite.GetObject()->FindPath(GlowName);
    return object ? object->GetComponent<CommonEffect>() : nullptr;
}

void RewardBtnGlow::PlayGlowEffect(Sprite& sprite, int depth, int32_t effectId) {
    CommonEffect* glow = FindGlow(sprite);
    if (!glow) {
        glow = CommonEffect::Make(sprite.GetObject(), effectId);
        glow->GetObject()->SetName(GlowName);
        glow->SetQueueBeside(sprite, depth);
    }
    if (!glow->IsPlaying()) glow->Play();
}

void RewardBtnGlow::HideGlowEffect(Sprite& sprite) {
    if (CommonEffect* glow = FindGlow(sprite)) glow->GetObject()->Destroy();
}

}  // namespace vyr
