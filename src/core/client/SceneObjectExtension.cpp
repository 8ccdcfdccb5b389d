/*
 * Fades, shakes and pops up scene objects, with a few helpers for their place, layer and shaders.
 * The fades and the shake are routines run by a component: the Play functions start them, and they
 * count their time down by the smoothed delta of each frame. After the loop they set the exact end
 * state, so uneven frame times leave no remainder.
 */
#include "core/client/SceneObjectExtension.h"

#include <algorithm>

#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/widgets/UiElement.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace vyr::SceneObjectExtension {

namespace {

using Action = std::function<void()>;

// The clamp lets a fade overshoot in its last steps without handing the element a value outside 0
// to 1.
void SetAlpha(const Ref<UiElement>& element, float alpha) {
    element->SetAlpha(std::clamp(alpha, 0.0f, 1.0f));
}

Routine PlayingUiAlpha(Ref<UiElement> element, float from, float to, float time, float delayTime,
                       Action finishAction) {
    if (delayTime > 0) co_await Seconds(delayTime);
    // From 1 to 0 in 0.5 seconds is a speed of -2, so a delta of 0.1 takes off 0.2. With a time of
    // 0 the speed is not used, since the loop is skipped and the end value is set at once.
    float speed = (to - from) / time;
    for (float alpha = from; time > 0; alpha += speed * Clock::SmoothDelta()) {
        SetAlpha(element, alpha);
        co_await NextFrame();
        time -= Clock::SmoothDelta();
    }
    SetAlpha(element, to);
    if (finishAction) finishAction();
}

Routine PlayingUiAlphaPingPong(Ref<UiElement> element, float alpha, float speed, float final,
                               float totalTime) {
    SetAlpha(element, alpha);
    while (totalTime > 0) {
        co_await NextFrame();
        totalTime -= Clock::SmoothDelta();
        alpha += speed * Clock::SmoothDelta();
        // The direction turns before the value is clamped: 0.95 at speed 2 and a delta of 0.05
        // reaches 1.05, is held at 1, and goes down from the next frame on.
        if (alpha >= 1 || alpha <= 0) speed = -speed;
        alpha = std::clamp(alpha, 0.0f, 1.0f);
        SetAlpha(element, alpha);
    }
    SetAlpha(element, final);
}

Routine PlayingShakeObject(Ref<Object> target, float amount, float time, Action finishAction) {
    // Each offset is added to this first place and not to the current one, so the shaking does not
    // drift and the object can be put back at the end.
    glm::vec3 place = target->LocalPosition();
    while (time > 0) {
        float x = Random::Between(-amount, amount);
        float y = Random::Between(-amount, amount);
        target->SetLocalPosition(place + glm::vec3(x, y, 0));
        co_await NextFrame();
        time -= Clock::SmoothDelta();
    }
    target->SetLocalPosition(place);
    if (finishAction) finishAction();
}

}  // namespace

void ResetTransform(Object& object, Object* parent) {
    if (parent)
        object.SetParentAtOrigin(parent);
    else
        object.ResetPlace();
}

void SetLayerWithChlidObjects(Object& object, int layer) {
    for (Object* child : object.Children()) child->SetLayer(layer);
}

void ResetAllShaders(Object& object) {
    for (Renderer* renderer : object.GetComponentsInChildren<Renderer>()) {
        // The shared material itself is changed, so other renderers that use it get the new shader
        // as well.
        const std::shared_ptr<Material>& material = renderer->SharedMaterial();
        if (material && material->GetShader())
            material->SetShader(Shader::Find(material->GetShader()->Name()));
    }
}

void PlayOpen(Object& object) {
    object.On();
    // It starts at a tenth of full size, and easeOutBack carries it a little beyond 1 before it
    // settles there.
    object.SetLocalScale(glm::vec3(0.1f));
    TweenScale(&object, glm::vec3(1), 0.15f).Ease(EaseType::easeOutBack);
}

void PlayUiAlpha(Component& component, float from, float to, float time, float delayTime,
                 Action finishAction) {
    component.StartRoutine(PlayingUiAlpha(component.GetComponent<UiElement>(), from, to, time, delayTime,
                                          std::move(finishAction)));
}

Routine PlayUiAlphaEnumerable(Ref<Component> component, float from, float to, float time, float delayTime) {
    co_await component->StartRoutine(
        PlayingUiAlpha(component->GetComponent<UiElement>(), from, to, time, delayTime, nullptr));
}

// The range sets only the start, the direction and the pace, while the turns lie at 0 and 1. From
// 0.2 to 0.7 at a frequency of 2 is a speed of 1, which is one sweep from 0 to 1 in a second.
void PlayUiAlphaPingPong(Component& component, float from, float to, float final, float frequency,
                         float totalTime) {
    component.StartRoutine(PlayingUiAlphaPingPong(component.GetComponent<UiElement>(), from,
                                                  (to - from) * frequency, final, totalTime));
}

void PlayShakeObject(Component& runner, Object& target, float amount, float time, Action finishAction) {
    runner.StartRoutine(PlayingShakeObject(&target, amount, time, std::move(finishAction)));
}

}  // namespace vyr::SceneObjectExtension
