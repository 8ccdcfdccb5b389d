/*
 * Draws a ripple at each new touch and plays a sound for clicks that made none. Clicks are only
 * noted when they come in; OnStep answers them, so that a sound started by the click itself can
 * take precedence.
 */
#include "ui/front/FrontUiTouchEffect.h"

#include "engine/Tween.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/Camera.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::FrontUiTouchEffect)

namespace vyr {

void FrontUiTouchEffect::OnWake() {
    for (Sprite& ripple : ripples) ripple.Off();
    Engine::Get<Input>().Clicking.Add(this, &FrontUiTouchEffect::NoteClick);
}

void FrontUiTouchEffect::OnStep() {
    for (const Touch& touch : Input::Touches()) {
        if (_isShown && touch.Phase == TouchPhase::Began) Play(Input::PlaceOn(*GetObject(), touch.Position));
    }
    AnswerClick();
}

static bool CoversScreen(const TouchBox& box) {
    // Hit by the rays through two opposite corners, one pixel inside the screen, a box counts as
    // covering all of it.
    const Camera* camera = Camera::Drawing(box.GetObject()->Layer());
    return camera && box.IsHit(camera->RayThrough({1, 1, 0})) &&
           box.IsHit(camera->RayThrough({Screen::Width() - 1, Screen::Height() - 1, 0}));
}

// Whoever touches all of the screen only wants to go on.
void FrontUiTouchEffect::NoteClick(TouchBox& box) {
    _isAnswerDue = !CoversScreen(box);
    _clickedToggle = box.GetComponent<Toggle>();
}

void FrontUiTouchEffect::AnswerClick() {
    // The exchange stands first, so the click is used up even when another sound is new; otherwise
    // its tap would follow in a later step.
    if (!std::exchange(_isAnswerDue, false) || SoundManager::IsSfxNew()) return;
    SoundManager::PlaySfxFile(!_clickedToggle ? "tap" : _clickedToggle->Value() ? "toggle_on" : "toggle_off");
}

void FrontUiTouchEffect::Play(glm::vec2 place) {
    constexpr float Seconds = 0.35f;
    Sprite& ripple = ripples[_next];
    _next = (_next + 1) % ripples.Count();
    Object* object = ripple.GetObject();
    // The ripples go round, so with four of them the fifth touch takes the first again. Its old
    // fade must go, or its end would switch off the new ripple.
    Tween::CancelAll(object);
    object->SetLocalPosition({place, 0});
    object->SetLocalScale({0.3f, 0.3f, 1});
    ripple.SetAlpha(0.8f);
    object->On();
    TweenScale(object, {1, 1, 1}, Seconds).Ease(EaseType::easeOutQuad).RealTime();
    TweenAlpha(object, 0, Seconds).RealTime().Then([object] { object->Off(); });
}

}  // namespace vyr
