// Changes over time that belong to an object and end silently with it. They go on while it is switched off.
//
//   TweenScale(card, {1, 1, 1}, 0.15f).Ease(EaseType::easeOutBack).Then([this] { Finish(); });
//   TweenX(arrow, 15, 0.5f).Delay(0.1f).ThereAndBack(Tween::Forever).RealTime();
//   Tween::CancelAll(card);
//
// It starts from the value that it finds when the delay is over. Its last step sets the exact end value, then
// the end action runs once. A cancelled one ends without it. Of several on the same value the one started
// last wins.
#pragma once
#include <cstdint>
#include <functional>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "core/common/AnimationCurve.h"
#include "core/common/EaseType.h"

namespace engine {

class Object;

// A started change. It may be copied and kept for longer than the change takes.
class Tween {
  public:
    static constexpr int Forever = 0;

    Tween& Ease(EaseType type);
    Tween& Ease(AnimationCurve curve);  // over a time of 1
    Tween& Delay(float seconds);
    Tween& Repeat(int times);        // each time from the start
    Tween& ThereAndBack(int times);  // ends where it began
    Tween& RealTime();               // whatever the time scale
    Tween& OnStep(std::function<void()> action);
    Tween& Then(std::function<void()> action);

    bool IsActive() const;
    void Cancel();
    static void CancelAll(const Object* target);

  private:
    friend class Tweens;
    uint64_t _id = 0;
};

// Something of an object that tweens can change.
struct TweenProperty {
    glm::vec4 (*Get)(Object& target);
    void (*Set)(Object& target, const glm::vec4& value);
};
Tween StartTween(Object* target, const TweenProperty& property, const glm::vec4& to, float seconds);

Tween TweenPosition(Object* target, const glm::vec3& to, float seconds);  // local, as all of these
Tween TweenX(Object* target, float to, float seconds);
Tween TweenY(Object* target, float to, float seconds);
Tween TweenScale(Object* target, const glm::vec3& to, float seconds);
Tween TweenScaleX(Object* target, float to, float seconds);
Tween TweenScaleY(Object* target, float to, float seconds);
Tween TweenTurn(Object* target, float toDegrees, float seconds);  // about z, as far as the numbers say
Tween TweenValue(Object* target, float from, float to, float seconds, std::function<void(float)> step);

}  // namespace engine
