/*
 * Works out the longer geometry: lengths, the meeting of segments, the nearest point on a segment,
 * grid cells and points in a rectangle. Cells built from coordinates, also those from a vector or
 * from cell arithmetic, pass one range check that throws before the values are narrowed. Random
 * points come from the generator that is passed in, or from the shared source when it is null.
 */
#include "core/common/Vectors.h"

#include <cmath>

#include "core/common/Numbers.h"
#include "core/common/QzMath.h"
#include "core/common/QzRandom.h"
#include "core/common/SeededRandom.h"

namespace vyr {

namespace {

// Must stand before EightDirections, which is built from it: within one file such values are
// initialised from top to bottom.
const Vec2 Diagonal = Vec2(1, 1).normalized();

// Whether the boxes around two segments on one line touch; then the segments do.
bool Overlap(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
    return std::min(a.x, b.x) <= std::max(c.x, d.x) && std::min(c.x, d.x) <= std::max(a.x, b.x) &&
           std::min(a.y, b.y) <= std::max(c.y, d.y) && std::min(c.y, d.y) <= std::max(a.y, b.y);
}

int16_t CheckCoordinate(int32_t value, const char* tooBig, const char* tooSmall) {
    // Checked while still 32 bits wide; after the cast a value such as 70000 would have wrapped to
    // 4464 and passed.
    if (value > 9999) throw ArgumentError(tooBig + std::to_string(value));
    if (value < -9999) throw ArgumentError(tooSmall + std::to_string(value));
    return static_cast<int16_t>(value);
}

}  // namespace

const std::array<Vec2, 8> Vec2::EightDirections = {
    Vec2(0, 1),  Diagonal,         Vec2(1, 0),  {Diagonal.x, -Diagonal.y},
    Vec2(0, -1), Diagonal * -1.0f, Vec2(-1, 0), {-Diagonal.x, Diagonal.y}};

Vec2 Vec2::normalized() const {
    float length = std::sqrt(x * x + y * y);
    // Avoids dividing by a length of zero or nearly zero.
    return length < 0.0001f ? Vec2() : *this / length;
}

float Vec2::DistSQ(Vec2 v) const { return (v - *this).Dot(v - *this); }
float Vec2::Dist(Vec2 v) const { return std::sqrt(DistSQ(v)); }

Vec2 Vec2::Rotate(int32_t deg) const {
    float cos = QzMath::Cos(deg);
    float sin = QzMath::Sin(deg);
    return {x * cos - y * sin, x * sin + y * cos};
}

std::string Vec2::ToString() const { return "(" + ToText(x) + "," + ToText(y) + ")"; }

bool Vec2::SementIntersects(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
    // Each product is negative when the two points lie on opposite sides of the line, and zero
    // when one lies on it. For (0,0)-(2,2) and (0,2)-(2,0) both are 4 * -4 = -16, so they cross.
    float ab = Ccw(a, b, c) * Ccw(a, b, d);
    float cd = Ccw(c, d, a) * Ccw(c, d, b);
    // Both are zero for segments on one line, where sides say nothing and the boxes decide.
    // Segments that share an end also come here, and their boxes touch at that end.
    if (ab == 0 && cd == 0) return Overlap(a, b, c, d);
    return ab <= 0 && cd <= 0;
}

Vec2 Vec2::Lerp(Vec2 v1, Vec2 v2, float p) {
    return {QzMath::Lerp(v1.x, v2.x, p), QzMath::Lerp(v1.y, v2.y, p)};
}

float Vec2::GetDistSqBetweenPointAndLine(Vec2 point, Vec2 startLine, Vec2 endLine, Vec2& nearPos) {
    Vec2 line = endLine - startLine;
    // How far along the segment the point's foot lies, 0 at the start and 1 at the end. For (1,3)
    // against (0,0)-(4,0) it is 4 / 16 = 0.25, so nearPos is (1,0) and the answer 9. A segment
    // without length would divide by zero and takes 0.
    float t = startLine == endLine ? 0 : (point - startLine).Dot(line) / line.Dot(line);
    nearPos = t > 1 ? endLine : t > 0 ? startLine + line * t : startLine;
    return point.DistSQ(nearPos);
}

Vec3 Vec3::normalized() const { return *this / Vec3().Dist(*this); }

float Vec3::DistSQ(Vec3 v) const {
    Vec3 d = v - *this;
    return d.x * d.x + d.y * d.y + d.z * d.z;
}
float Vec3::Dist(Vec3 v) const { return std::sqrt(DistSQ(v)); }

Vec3 Vec3::Lerp(Vec3 v1, Vec3 v2, float p) {
    return {QzMath::Lerp(v1.x, v2.x, p), QzMath::Lerp(v1.y, v2.y, p), QzMath::Lerp(v1.z, v2.z, p)};
}

std::string Vec3::ToString() const { return "(" + ToText(x) + "," + ToText(y) + "," + ToText(z) + ")"; }

PosStruct::PosStruct(int32_t px, int32_t py) {
    x = CheckCoordinate(px, "PosStruct : X is too big. Must be smaller then 10000. x : ",
                        "PosStruct : X is too big. Must be larger then -10000. x : ");
    y = CheckCoordinate(py, "PosStruct : Y is too big. Must be smaller then 10000. y : ",
                        "PosStruct : Y is too big. Must be larger then -10000. y : ");
}

PosStruct::PosStruct(Vec2 v) : PosStruct(Truncate(v.x), Truncate(v.y)) {}

PosStruct PosStruct::GetPos(Direction dir) const {
    switch (dir) {
        case Direction::Left: return Left();
        case Direction::Right: return Right();
        case Direction::Up: return Up();
        case Direction::Down: return Down();
        // None stays on the same cell.
        default: return *this;
    }
}

void PosStruct::SetNearsPositions(std::span<PosStruct> array) const {
    for (size_t i = 0; i < array.size(); i++) {
        if (i >= Directions.size()) ThrowIndex(static_cast<int64_t>(i), Directions.size());
        array[i] = GetPos(Directions[i]);
    }
}

bool PosStruct::IsNearByPos(PosStruct pos) const {
    return pos != *this && std::abs(pos.x - x) < 2 && std::abs(pos.y - y) < 2;
}

// From (1,1) to (4,-1) it is 3 + 2 = 5.
int32_t PosStruct::GetDistance(PosStruct pos) const { return std::abs(pos.x - x) + std::abs(pos.y - y); }
std::string PosStruct::ToString() const { return std::to_string(x) + "," + std::to_string(y); }

float QzRect::GetRandomX(SeededRandom* rand) const {
    return rand ? static_cast<float>(xMin() + rand->NextDouble() * (xMax() - xMin()))
                : QzRandom::Next(xMin(), xMax());
}

float QzRect::GetRandomY(SeededRandom* rand) const {
    return rand ? static_cast<float>(yMin() + rand->NextDouble() * (yMax() - yMin()))
                : QzRandom::Next(yMin(), yMax());
}

Vec2 QzRect::GetRandomPos(SeededRandom* rand) const {
    // Drawn in its own statement before y; the other order would give different points for the
    // same seed.
    float px = GetRandomX(rand);
    return {px, GetRandomY(rand)};
}

Vec2 QzRect::GetFitPos(Vec2 pos) const {
    return {QzMath::Clamp(pos.x, xMin(), xMax()), QzMath::Clamp(pos.y, yMin(), yMax())};
}

QzRect QzRect::Combine(const QzRect& target) const {
    float left = std::min(x, target.x);
    float bottom = std::min(y, target.y);
    // Sizes are taken from the far edges: (0,0,2,2) with (3,1,1,1) gives a width of 4 and a height
    // of 2.
    return {left, bottom, std::max(xMax(), target.xMax()) - left, std::max(yMax(), target.yMax()) - bottom};
}

std::string QzRect::ToString() const {
    return "Rect:(" + ToText(x) + "," + ToText(y) + "," + ToText(width) + "," + ToText(height) + ")";
}

}  // namespace vyr
