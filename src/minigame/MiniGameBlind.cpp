/*
 * Moves a cover made of head, body and tail across the screen in one direction. Show locks the
 * screen and slides the cover in from the left; Hide carries it on to the right. The lock is given
 * back when that second slide ends, or in OnDestroy if the object goes earlier.
 */
#include "minigame/MiniGameBlind.h"

#include "engine/Tween.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::MiniGameBlind)

namespace vyr {

void MiniGameBlind::OnWake() { slideObj->Off(); }

void MiniGameBlind::OnDestroy() {
    if (_isLocked) FrontUiManager::SetScreenLock(false);
}

float MiniGameBlind::ScreenWidth() const { return _panel->Area().width; }

void MiniGameBlind::Show() {
    constexpr int32_t BlindSoundId = 1011;
    FrontUiManager::SetScreenLock(_isLocked = true);
    SoundManager::PlaySfxSound(BlindSoundId);
    float half = ScreenWidth() / 2;
    bodySprite->SetWidth(ScreenWidth() + 4);
    headSprite->GetObject()->SetLocalPosition({half + headSprite->Width() / 2, 0, 0});
    tailSprite->GetObject()->SetLocalPosition({-half - tailSprite->Width() / 2, 0, 0});
    slideObj->On();
    Slide(-1, 0);
}

void MiniGameBlind::Hide() { Slide(0, 1); }

void MiniGameBlind::Slide(float fromWidths, float toWidths) {
    // Longer than the screen by the head's width, so that the head starts outside too: with a
    // screen of 1280 and a head of 100 the slide starts at -1380, which puts the head's front edge
    // at -640, just on the screen's left edge.
    float way = ScreenWidth() + headSprite->Width();
    slideObj->SetLocalPosition({fromWidths * way, 0, 0});
    TweenX(slideObj, toWidths * way, SlideSeconds).Then([this, toWidths] {
        // After the slide in, to 0, the cover stays on and keeps the lock.
        if (toWidths <= 0) return;
        slideObj->Off();
        FrontUiManager::SetScreenLock(_isLocked = false);
    });
}

}  // namespace vyr
