/*
 * Looks up sines and cosines in tables of whole degrees and does small calculations on numbers,
 * vectors and triangles. The tables are filled once at start and only read afterwards.
 */
#include "core/common/QzMath.h"

#include <array>
#include <cmath>

#include "core/common/Errors.h"
#include "core/common/Numbers.h"
#include "core/common/Vectors.h"

namespace vyr::QzMath {

namespace {

using Table = std::array<float, 360>;

Table MakeTable(double (*function)(double)) {
    Table table;
    for (size_t i = 0; i < table.size(); i++) {
        // The angle is rounded to float first, so the entry for the cosine of 90 degrees is tiny
        // but not 0.
        table[i] = static_cast<float>(function(static_cast<float>(i) * 0.017453292f));
    }
    return table;
}

const Table cosines = MakeTable(std::cos);
const Table sines = MakeTable(std::sin);

float Look(const Table& table, int32_t deg) {
    // A negative remainder would become a huge index. From 360 on the angle wraps: 450 reads entry
    // 90.
    if (deg < 0) engine::ThrowIndex(deg, 360);
    return table[static_cast<size_t>(deg % 360)];
}

}  // namespace

float Cos(int32_t deg) { return Look(cosines, deg); }
float Sin(int32_t deg) { return Look(sines, deg); }

Vec2 Lerp(Vec2 a, Vec2 b, float p) { return a + (b - a) * p; }

int32_t RoundToInt(float p) { return engine::Truncate(std::ceil(p - 0.5)); }

Vec2 RelativePosition(Vec2 lookDir, Vec2 offset) {
    // Looking almost straight along y needs no turning, only a flip when looking down.
    if (Abs(lookDir.x) < 0.001f) return lookDir.y >= 0 ? offset : offset * -1;
    // Forward is the y axis, hence the quarter turn: looking along (1, 0), the offset (0, 1)
    // becomes about (1, 0).
    float turn = std::atan2(lookDir.y, lookDir.x) - HalfPi;
    double cosine = std::cos(static_cast<double>(turn));
    double sine = std::sin(static_cast<double>(turn));
    return {static_cast<float>(offset.x * cosine - offset.y * sine),
            static_cast<float>(offset.x * sine + offset.y * cosine)};
}

float sign(Vec2 p1, Vec2 p2, Vec2 p3) {
    return (p1.x - p3.x) * (p2.y - p3.y) - (p2.x - p3.x) * (p1.y - p3.y);
}

bool IsPointInTriangle(Vec2 point, Vec2 t1, Vec2 t2, Vec2 t3) {
    // The point is inside when it lies on the same side of all three edges, so the corners may run
    // either way round.
    bool d1 = sign(point, t2, t3) < 0;
    bool d2 = sign(point, t1, t2) < 0;
    bool d3 = sign(point, t3, t1) < 0;
    return d1 == d2 && d2 == d3;
}

int32_t Factorial(int32_t n) {
    // Unsigned, because signed overflow would be undefined.
    uint32_t product = 1;
    // From 34 on the product is 0.
    for (int32_t i = 2; i <= n && product != 0; i++) product *= static_cast<uint32_t>(i);
    return static_cast<int32_t>(product);
}

}  // namespace vyr::QzMath
