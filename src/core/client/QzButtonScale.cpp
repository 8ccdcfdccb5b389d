/*
 * Answers presses from the touch box beside it with scale tweens. In the first class a press runs
 * a whole pulse: OnPress prepares sizes and colour once, Play grows the object, and Stop puts it
 * back, either directly or after the flash in Effect. Presses that come while _isPlaying is set
 * are dropped. The second class follows the finger instead, growing on press and shrinking on
 * release.
 */
#include "core/client/QzButtonScale.h"

#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::QzButtonScale)
COMPONENT(vyr::QzButtonScale2)

namespace vyr {

// --- the pulse

void QzButtonScale::OnWake() {
    _touchBox->Pressed.Add([this](TouchBox&, bool isPressed) { OnPress(isPressed); });
}

void QzButtonScale::OnPress(bool isPressed) {
    if (!isPressed) return;
    if (!std::exchange(_isInit, true)) Init();
    if (!_isPlaying) Play();
}

void QzButtonScale::Init() {
    if (!btnSprite) btnSprite = GetComponent<Sprite>();
    if (!btnTexture) btnTexture = GetComponent<Picture>();
    if (btnSprite) _originColor = btnSprite->GetColor().r;
    // Read before the first tween touches the object, since each pulse ends by going back to this
    // scale. With 0.8 here and the default toScale of 1.05 the pulse reaches 0.84.
    _originScale = GetObject()->LocalScale();
    _toScale = {_originScale.x * toScale.x, _originScale.y * toScale.y, 1};
    if (isEffect) MakeEffectSprite();
}

void QzButtonScale::MakeEffectSprite() {
    // A sibling and not a child, so the flash does not grow along with the button's own tween.
    Object* object = Object::Create("effectSprite", GetObject()->Parent());
    object->SetLayer(GetObject()->Layer());
    object->SetLocalPosition(GetObject()->LocalPosition());
    object->SetLocalScale(GetObject()->LocalScale());
    _effectSprite = object->AddComponent<Sprite>();
    _effectSprite->SetDepth(btnSprite ? btnSprite->Depth() + 1 : 100);
    _effectSprite->Set(btnSprite ? btnSprite->Atlas() : "", "BattleBtn_1");
    if (btnSprite) _effectSprite->SetSize(btnSprite->Width(), btnSprite->Width());
    _effectSprite->Off();
}

void QzButtonScale::SetTint(float grey, float alpha) {
    if (btnSprite) btnSprite->SetColor(Color::Grey(grey, alpha));
    if (btnTexture) btnTexture->SetColor(Color::Grey(grey, alpha));
}

void QzButtonScale::Play() {
    _isPlaying = true;
    if (isEffect) {
        TweenValue(GetObject(), 0, 1, time, [this](float part) {
            // From a grey of 1 this ends at 0.6 with an alpha of 0.8, and stays there until Stop.
            SetTint(_originColor + (0.6f - _originColor) * part, 1 - 0.2f * part);
        });
    }
    TweenScale(GetObject(), _toScale, time).Then([this] { isEffect ? Effect() : Stop(); });
}

void QzButtonScale::Effect() {
    _effectSprite->On();
    Object* object = _effectSprite->GetObject();
    TweenScale(object, effectScale, effectTime).Ease(EaseType::easeOutSine).Then([this] { Stop(); });
    // Fades in half the time that the growing takes, but it is the scale tween that calls Stop.
    TweenValue(object, 1, 0, effectTime * 0.5f, [this](float alpha) {
        _effectSprite->SetAlpha(alpha);
    }).Ease(EaseType::easeOutSine);
}

void QzButtonScale::Stop() {
    GetObject()->SetLocalScale(_originScale);
    if (isEffect) {
        _effectSprite->Off();
        _effectSprite->GetObject()->SetLocalScale(glm::vec3(1));
        SetTint(_originColor, 1);
    }
    _isPlaying = false;
}

// --- while it is held

void QzButtonScale2::OnWake() {
    _touchBox->Pressed.Add([this](TouchBox&, bool isPressed) { OnPress(isPressed); });
}

void QzButtonScale2::OnPress(bool isPressed) {
    if (!std::exchange(_isInit, true)) {
        if (!scaleObj) scaleObj = GetObject();
        _originScale = scaleObj->LocalScale();
    }
    if (std::exchange(_isPlaying, isPressed) == isPressed) return;
    // A release may come before the growing has ended, and two tweens must not pull at one scale.
    // Both goals come from _originScale, so quick taps do not add up.
    Tween::CancelAll(scaleObj);
    TweenScale(scaleObj, isPressed ? _originScale * toScale : _originScale, 0.1f);
}

}  // namespace vyr
