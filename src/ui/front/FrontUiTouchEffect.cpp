#include "ui/front/FrontUiTouchEffect.h"

#include "engine/Tween.h"
#include "engine/input/Input.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"

COMPONENT(vyr::FrontUiTouchEffect)

namespace vyr {

void FrontUiTouchEffect::OnWake() {
    for (Sprite& ripple : ripples) ripple.Off();
}

void FrontUiTouchEffect::OnStep() {
    for (const Touch& touch : Input::Touches()) {
        if (_isShown && touch.Phase == TouchPhase::Began) Play(Input::PlaceOn(*GetObject(), touch.Position));
    }
}

void FrontUiTouchEffect::Play(glm::vec2 place) {
    constexpr float Seconds = 0.35f;
    Sprite& ripple = ripples[_next];
    _next = (_next + 1) % ripples.Count();
    Object* object = ripple.GetObject();
    Tween::CancelAll(object);
    object->SetLocalPosition({place, 0});
    object->SetLocalScale({0.3f, 0.3f, 1});
    ripple.SetAlpha(0.8f);
    object->On();
    TweenScale(object, {1, 1, 1}, Seconds).Ease(EaseType::easeOutQuad).RealTime();
    TweenAlpha(object, 0, Seconds).RealTime().Then([object] { object->Off(); });
}

}  // namespace vyr
