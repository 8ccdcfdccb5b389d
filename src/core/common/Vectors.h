// Small geometry values that client and server share: vectors, cells of a grid, rectangles.
#pragma once
#include <array>
#include <span>
#include <string>

#include "core/common/SerializeData.h"

namespace engine {
class SeededRandom;
}

namespace vyr {

struct Vec2 {
    float x = 0, y = 0;

    // In steps of 45 degrees, each of length one, so the opposite of entry i is entry (i + 4) % 8.
    static const std::array<Vec2, 8> EightDirections;  // clockwise from up

    constexpr Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}

    Vec2 normalized() const;  // zero when it is shorter than 0.0001
    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
    friend constexpr Vec2 operator*(float s, Vec2 a) { return a * s; }
    // Zero is not checked for: the components become infinite or no number.
    friend constexpr Vec2 operator/(Vec2 a, float s) { return {a.x / s, a.y / s}; }
    // Compares the floats exactly, without tolerance, so results of different calculations may
    // differ in the last digit.
    friend constexpr bool operator==(Vec2 a, Vec2 b) = default;
    // Only when both components are smaller, or both greater.
    friend constexpr bool operator<(Vec2 a, Vec2 b) { return a.x < b.x && a.y < b.y; }
    // Not a full order: (1,5) and (2,3) are neither smaller nor greater, yet not equal. Do not
    // sort by it or use it for the keys of an ordered container.
    friend constexpr bool operator>(Vec2 a, Vec2 b) { return b < a; }

    float DistSQ(Vec2 v) const;
    float Dist(Vec2 v) const;
    float Dot(Vec2 v) const { return x * v.x + y * v.y; }
    // Positive when v lies counter-clockwise from this one with y pointing up, negative when
    // clockwise, zero when both lie on one line.
    float cross(Vec2 v) const { return x * v.y - y * v.x; }
    Vec2 Rotate(int32_t deg) const;
    std::string ToString() const;

    static float Ccw(Vec2 a, Vec2 b) { return a.cross(b); }
    // Twice the signed area of the triangle p, a, b: for (0,0), (1,0), (0,1) it is 1, and with a
    // and b exchanged -1.
    static float Ccw(Vec2 p, Vec2 a, Vec2 b) { return Ccw(a - p, b - p); }
    static void Swap(Vec2& a, Vec2& b) { std::swap(a, b); }
    static bool SementIntersects(Vec2 a, Vec2 b, Vec2 c, Vec2 d);  // segment a-b meets segment c-d
    static Vec2 Lerp(Vec2 v1, Vec2 v2, float p);
    // Answers the squared distance to the segment, not to the endless line, and always sets
    // nearPos to the point it was measured to.
    static float GetDistSqBetweenPointAndLine(Vec2 point, Vec2 startLine, Vec2 endLine, Vec2& nearPos);

    void VisitFields(FieldVisitor& visitor) { VisitNamed(visitor, "x, y", x, y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v) : x(v.x), y(v.y) {}
    // Together with the constructor above, this converts silently both ways: (1,2,3) passed as a
    // Vec2 loses its 3, and on the way back z is 0.
    constexpr operator Vec2() const { return {x, y}; }

    Vec3 normalized() const;  // of the zero vector no numbers come out
    friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vec3 operator*(Vec3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
    friend constexpr Vec3 operator*(float s, Vec3 a) { return a * s; }
    friend constexpr Vec3 operator/(Vec3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }
    friend constexpr bool operator==(Vec3 a, Vec3 b) = default;

    float DistSQ(Vec3 v) const;
    float Dist(Vec3 v) const;
    static Vec3 Lerp(Vec3 v1, Vec3 v2, float p);
    std::string ToString() const;

    void VisitFields(FieldVisitor& visitor) { VisitNamed(visitor, "x, y, z", x, y, z); }
};

struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;

    constexpr Vec4() = default;
    constexpr Vec4(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}
    friend constexpr bool operator==(Vec4 a, Vec4 b) = default;

    void VisitFields(FieldVisitor& visitor) { VisitNamed(visitor, "x, y, z, w", x, y, z, w); }
};

struct Vec2Int {
    int32_t x = 0, y = 0;
    friend constexpr bool operator==(Vec2Int a, Vec2Int b) = default;
};

// A cell of a grid; both coordinates lie within -9999 to 9999, else an ArgumentError says which does not.
class PosStruct {
  public:
    CLASS_ENUM(Direction, int32_t, None, Left, Right, Up, Down)
    static constexpr std::array<Direction, 4> Directions = {Direction::Left, Direction::Right, Direction::Up,
                                                            Direction::Down};

    // The range is checked in the constructors alone; writing to these fields directly goes round
    // it.
    int16_t x = 0, y = 0;

    constexpr PosStruct() = default;
    PosStruct(int32_t x, int32_t y);
    explicit PosStruct(Vec2 v);
    // Undoes ToInt. The shift keeps the sign of x, and the cast to 16 bits gives y its sign back:
    // 0xFFFF0002 becomes (-1,2). The result passes the range check, so a number that ToInt did not
    // make may throw.
    static PosStruct FromInt(int32_t value) { return {value >> 16, static_cast<int16_t>(value & 0xFFFF)}; }
    static constexpr PosStruct Zero() { return {}; }

    int32_t ToInt() const {
        // x fills the upper 16 bits and y the lower. Without the cast to uint16_t a negative y
        // would set the upper bits as well; so (1,-1) becomes 0x0001FFFF.
        return static_cast<int32_t>(static_cast<uint32_t>(x) << 16 | static_cast<uint16_t>(y));
    }
    operator Vec2() const { return {static_cast<float>(x), static_cast<float>(y)}; }

    // At the edge of the range a step throws instead of wrapping: Left of x = -9999 is an
    // ArgumentError. The same holds for the three below.
    PosStruct Left() const { return {x - 1, y}; }
    PosStruct Right() const { return {x + 1, y}; }
    PosStruct Up() const { return {x, y + 1}; }
    PosStruct Down() const { return {x, y - 1}; }
    PosStruct GetPos(Direction dir) const;
    bool IsNearByPos(PosStruct pos) const;                     // one of the eight cells around
    int32_t GetDistance(PosStruct pos) const;                  // steps along the grid
    std::string ToString() const;

    // The sum is formed as an int, so 9999 + 9999 arrives at the check as 19998 and throws.
    // Differences are held to the range in the same way.
    friend PosStruct operator+(PosStruct a, PosStruct b) { return {a.x + b.x, a.y + b.y}; }
    friend PosStruct operator-(PosStruct a, PosStruct b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr bool operator==(PosStruct a, PosStruct b) = default;

    void VisitFields(FieldVisitor& visitor) { VisitNamed(visitor, "x, y", x, y); }

    // ---- nobody uses these so far ----

    void SetNearsPositions(std::span<PosStruct> array) const;  // left, right, up, down
};

// A rectangle whose x and y are its lower corner.
class QzRect : public SerializeData {
  public:
    float x = 0, y = 0, width = 0, height = 0;

    QzRect() = default;
    QzRect(float x, float y, float width, float height) : x(x), y(y), width(width), height(height) {}

    float xMin() const { return x; }
    float xMax() const { return x + width; }
    float yMin() const { return y; }
    float yMax() const { return y + height; }
    float xMid() const { return x + width * 0.5f; }
    float yMid() const { return y + height * 0.5f; }
    Vec2 min() const { return {xMin(), yMin()}; }
    Vec2 max() const { return {xMax(), yMax()}; }
    Vec2 center() const { return {xMid(), yMid()}; }

    // Without a generator the shared random source draws.
    float GetRandomX(SeededRandom* rand = nullptr) const;
    float GetRandomY(SeededRandom* rand = nullptr) const;
    Vec2 GetRandomPos(SeededRandom* rand = nullptr) const;  // x is drawn first

    // Both edges belong to the rectangle: with x = 0 and width = 10, 0 and 10 are inside. Two
    // rectangles side by side therefore share the points on their border, and one with a negative
    // width holds none.
    bool IsInRectX(float px) const { return xMin() <= px && px <= xMax(); }
    bool IsInRectY(float py) const { return yMin() <= py && py <= yMax(); }
    bool IsInRect(float px, float py) const { return IsInRectX(px) && IsInRectY(py); }
    bool IsInRect(Vec2 p) const { return IsInRect(p.x, p.y); }
    // 0 at the left edge and 1 at the right; with x = 10 and width = 4, 11 gives 0.25. It is not
    // limited to that range, and the width must not be zero.
    float GetProgressX(float px) const { return (px - x) / width; }
    float GetProgressY(float py) const { return (py - y) / height; }
    // Moves a point outside to the nearest edge, each axis for itself.
    Vec2 GetFitPos(Vec2 pos) const;
    QzRect Combine(const QzRect& target) const;  // the smallest one that holds both
    std::string ToString() const;

    FIELDS(x, y, width, height)
};

template <>
struct Wire<Vec2> {
    // Two floats of four bytes. Write and Read must name the fields in the same order, here and in
    // the types below.
    static constexpr size_t MinSize = 8;
    static void Write(Bytes buffer, int32_t& index, Vec2 v) { WriteFields(buffer, index, v.x, v.y); }
    static void Read(ConstBytes buffer, int32_t& index, Vec2& v) { ReadFields(buffer, index, v.x, v.y); }
};
template <>
struct Wire<Vec3> {
    static constexpr size_t MinSize = 12;
    static void Write(Bytes buffer, int32_t& index, Vec3 v) { WriteFields(buffer, index, v.x, v.y, v.z); }
    static void Read(ConstBytes buffer, int32_t& index, Vec3& v) { ReadFields(buffer, index, v.x, v.y, v.z); }
};
template <>
struct Wire<Vec4> {
    static constexpr size_t MinSize = 16;
    static void Write(Bytes buffer, int32_t& index, Vec4 v) {
        WriteFields(buffer, index, v.x, v.y, v.z, v.w);
    }
    static void Read(ConstBytes buffer, int32_t& index, Vec4& v) {
        ReadFields(buffer, index, v.x, v.y, v.z, v.w);
    }
};
template <>
struct Wire<PosStruct> {
    // Both coordinates travel packed in one 32-bit number.
    static constexpr size_t MinSize = 4;
    static void Write(Bytes buffer, int32_t& index, PosStruct pos) {
        WriteFields(buffer, index, pos.ToInt());
    }
    static void Read(ConstBytes buffer, int32_t& index, PosStruct& pos) {
        int32_t value;
        ReadFields(buffer, index, value);
        // The range check runs here too, so a received number whose upper half is 10000 throws an
        // ArgumentError and leaves pos as it was.
        pos = PosStruct::FromInt(value);
    }
};

}  // namespace vyr

template <>
struct std::hash<vyr::PosStruct> {
    // Different cells give different values, since the packed number holds both coordinates whole.
    // The cast keeps a negative one from filling the upper half of a 64-bit size_t.
    size_t operator()(vyr::PosStruct pos) const { return static_cast<uint32_t>(pos.ToInt()); }
};
