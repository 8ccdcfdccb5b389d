// Short animations of scene objects, and what is rarely done to them. Objects themselves know how to go On()
// and Off(), to Find a child by its name, to take a parent at its origin and to change the layer of all
// below.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

namespace SceneObjectExtension {

// The opacity of the widget or panel beside a component, which also runs the routine.
void PlayUiAlpha(Component& component, float from, float to, float time, float delayTime = 0,
                 std::function<void()> finishAction = nullptr);
// Runs between 0 and 1 at a speed of (to - from) * frequency, and ends at `final`.
void PlayUiAlphaPingPong(Component& component, float from, float to, float final, float frequency,
                         float totalTime);

void PlayShakeObject(Component& runner, Object& target, float amount, float time,
                     std::function<void()> finishAction = nullptr);

// ---- nobody uses these so far ----

void ResetTransform(Object& object, Object* parent = nullptr);  // without a parent it keeps the one it has
void SetLayerWithChlidObjects(Object& object, int layer);       // of the direct children only
void ResetAllShaders(Object& object);                           // looks them up again by their names
void PlayOpen(Object& object);                                  // switches it on and lets it pop up
Routine PlayUiAlphaEnumerable(Ref<Component> component, float from, float to, float time,
                              float delayTime = 0);

}  // namespace SceneObjectExtension
}  // namespace vyr
