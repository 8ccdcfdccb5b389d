/*
 * Turns a part of elapsed time into a part of the change. Ease clamps the time, settles both ends
 * itself and picks a shape for what lies between. The shapes are written as the speeding-up kind;
 * Out mirrors one so that it slows down, and InOut joins both halves. Shapes that come back to
 * their start have formulas of their own.
 */
#include "engine/Ease.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float Pi = 3.14159265f;

// Each shape speeds up; the other two kinds are made from it.
float Power(float t, int exponent) {
    float result = 1;
    for (int i = 0; i < exponent; i++) result *= t;
    return result;
}
float Sine(float t) { return 1 - std::cos(t * Pi / 2); }
// At 0 the power would still be 2^-10, about 0.001; the test makes the start exact.
float Expo(float t) { return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(std::max(0.0f, 1 - t * t)); }
// Negative until t passes swing / (swing + 1), which is about 0.63 for Back. At 0.5 Back gives
// about -0.088, a step backwards before the rise.
float BackBy(float t, float swing) { return t * t * ((swing + 1) * t - swing); }
// A sine under an envelope that doubles with every tenth of the time. The shift by a quarter
// period makes the sine -1 at t = 1, so that the result ends at 1.
float ElasticBy(float t, float period) {
    return t <= 0 ? 0 : -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * Pi / period);
}
// In both directions they swing further.
float Back(float t) { return BackBy(t, 1.70158f); }
float WideBack(float t) { return BackBy(t, 2.5949095f); }
float Elastic(float t) { return ElasticBy(t, 0.3f); }
float WideElastic(float t) { return ElasticBy(t, 0.45f); }
// The arcs are written for the slowing-down kind, so time and result are both turned round. Each
// arc is a parabola that starts and ends at height 1, except the first, which rises from 0. For t
// = 0.5 the second arc gives 0.015625 + 0.75, and the result is 0.234375.
float Bounce(float t) {
    t = 1 - t;
    constexpr float steep = 7.5625f, width = 2.75f;
    float height = 0;
    if (t < 1 / width)
        height = steep * t * t;
    else if (t < 2 / width)
        height = steep * (t - 1.5f / width) * (t - 1.5f / width) + 0.75f;
    else if (t < 2.5f / width)
        height = steep * (t - 2.25f / width) * (t - 2.25f / width) + 0.9375f;
    else
        height = steep * (t - 2.625f / width) * (t - 2.625f / width) + 0.984375f;
    return 1 - height;
}

template <class Shape>
float Out(float t, Shape in) {
    // Runs the shape backwards and upside down: a square at t = 0.25 gives 1 - 0.75 * 0.75 =
    // 0.4375.
    return 1 - in(1 - t);
}
template <class Shape>
float InOut(float t, Shape in) {
    // Each half runs the shape at double speed and half height, meeting at 0.5. A square gives
    // 0.125 at t = 0.25 and 0.875 at t = 0.75.
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

// Whole turns of a sine, fading with the square of the time left. With 3 turns the first peak,
// near t = 1/12, is about 0.84.
float Swing(float t, float turns) { return std::sin(t * turns * 2 * Pi) * (1 - t) * (1 - t); }

float Spring(float t) {
    // The sine quickens as t grows while its factor fades to 0, which leaves t alone at the end.
    float swing = std::sin(t * Pi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t;
    return swing * (1 + 1.2f * (1 - t));
}

}  // namespace

float Ease(EaseType type, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    bool returns = type == EaseType::punch || type == EaseType::easeShake || type == EaseType::pingPong;
    // The ends are given exactly, free of the rounding in the formulas, so a finished change lands
    // on its target or back at its start.
    if (t == 0 || t == 1) return returns ? 0 : t;
    auto quad = [](float x) { return Power(x, 2); };
    auto cubic = [](float x) { return Power(x, 3); };
    auto quart = [](float x) { return Power(x, 4); };
    auto quint = [](float x) { return Power(x, 5); };
    switch (type) {
        case EaseType::easeInQuad: return quad(t);
        case EaseType::easeOutQuad: return Out(t, quad);
        case EaseType::easeInOutQuad: return InOut(t, quad);
        case EaseType::easeInCubic: return cubic(t);
        case EaseType::easeOutCubic: return Out(t, cubic);
        case EaseType::easeInOutCubic: return InOut(t, cubic);
        case EaseType::easeInQuart: return quart(t);
        case EaseType::easeOutQuart: return Out(t, quart);
        case EaseType::easeInOutQuart: return InOut(t, quart);
        case EaseType::easeInQuint: return quint(t);
        case EaseType::easeOutQuint: return Out(t, quint);
        case EaseType::easeInOutQuint: return InOut(t, quint);
        case EaseType::easeInSine: return Sine(t);
        case EaseType::easeOutSine: return Out(t, Sine);
        case EaseType::easeInOutSine: return InOut(t, Sine);
        case EaseType::easeInExpo: return Expo(t);
        case EaseType::easeOutExpo: return Out(t, Expo);
        case EaseType::easeInOutExpo: return InOut(t, Expo);
        case EaseType::easeInCirc: return Circ(t);
        case EaseType::easeOutCirc: return Out(t, Circ);
        case EaseType::easeInOutCirc: return InOut(t, Circ);
        case EaseType::easeInBounce: return Bounce(t);
        case EaseType::easeOutBounce: return Out(t, Bounce);
        case EaseType::easeInOutBounce: return InOut(t, Bounce);
        case EaseType::easeInBack: return Back(t);
        case EaseType::easeOutBack: return Out(t, Back);
        case EaseType::easeInOutBack: return InOut(t, WideBack);
        case EaseType::easeInElastic: return Elastic(t);
        case EaseType::easeOutElastic: return Out(t, Elastic);
        case EaseType::easeInOutElastic: return InOut(t, WideElastic);
        case EaseType::easeSpring: return Spring(t);
        case EaseType::easeShake: return Swing(t, 8);
        case EaseType::punch: return Swing(t, 3);
        case EaseType::pingPong: return t < 0.5f ? 2 * t : 2 - 2 * t;
        // These have no curve here and advance evenly with time.
        case EaseType::notUsed:
        case EaseType::linear:
        case EaseType::once:
        case EaseType::clamp:
        case EaseType::animationCurve: return t;
    }
    return t;
}

}  // namespace engine
