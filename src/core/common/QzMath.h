// Small numeric operations that tables, matches and screens share.
#pragma once
#include <cstdint>

namespace vyr {

struct Vec2;

namespace QzMath {

inline constexpr float Pi = 3.1415927f;
inline constexpr float HalfPi = 1.5707964f;

// Of whole degrees from 0 on.
float Cos(int32_t deg);
float Sin(int32_t deg);

constexpr int32_t Abs(int32_t p) { return p < 0 ? static_cast<int32_t>(-static_cast<uint32_t>(p)) : p; }
constexpr float Abs(float p) { return p < 0 ? -p : p; }
constexpr int32_t Max(int32_t a, int32_t b) { return b < a ? a : b; }
constexpr float Max(float a, float b) { return a > b ? a : b; }
constexpr int32_t Min(int32_t a, int32_t b) { return a < b ? a : b; }
constexpr float Min(float a, float b) { return a < b ? a : b; }
// The one further from 0, or nearer to it; the first of two that are as far.
constexpr float MaxAbs(float a, float b) { return Abs(a) >= Abs(b) ? a : b; }
constexpr float Clamp(float p, float min, float max) { return p < min ? min : p > max ? max : p; }
constexpr int32_t Clamp(int32_t p, int32_t min, int32_t max) { return p < min ? min : p > max ? max : p; }

constexpr float Lerp(float a, float b, float p) { return (b - a) * p + a; }  // also beyond both ends
Vec2 Lerp(Vec2 a, Vec2 b, float p);
int32_t RoundToInt(float p);  // halves go down: 2.5 is 2, 3.5 is 3

// Turns an offset, given as right and forward of who looks that way, into the world.
Vec2 RelativePosition(Vec2 lookDir, Vec2 offset);
float sign(Vec2 p1, Vec2 p2, Vec2 p3);
bool IsPointInTriangle(Vec2 point, Vec2 t1, Vec2 t2, Vec2 t3);

// ---- nobody uses these so far ----

constexpr float MinAbs(float a, float b) { return Abs(a) <= Abs(b) ? a : b; }
constexpr float GetLerpProgress(float a, float b, float p) { return (p - a) / (b - a); }
int32_t Factorial(int32_t n);  // wraps around from 13 on

}  // namespace QzMath
}  // namespace vyr
