// Curves: bent by one control point, or through a row of points at given times.
#pragma once
#include "core/common/Collections.h"
#include "core/common/Vectors.h"

namespace vyr {

template <class Vec>
class QzBezier {
  public:
    Vec A, B, C;  // start, control point, end

    QzBezier() = default;
    QzBezier(Vec a, Vec b, Vec c) : A(a), B(b), C(c) {}
    void Set(Vec a, Vec b, Vec c) { *this = QzBezier(a, b, c); }
    Vec GetValue(float t) const { return A * ((1 - t) * (1 - t)) + B * (2 * t * (1 - t)) + C * (t * t); }
    std::string ToString() const {
        const char* name = std::is_same_v<Vec, Vec2> ? "QzBezierVec2" : "QzBezierVec3";
        return std::string(name) + " A:" + A.ToString() + ", B:" + B.ToString() + ", C:" + C.ToString();
    }
};
using QzBezierVec2 = QzBezier<Vec2>;
using QzBezierVec3 = QzBezier<Vec3>;

class QzSpline {
  public:
    explicit QzSpline(int32_t maxSize)
        : Path(static_cast<size_t>(maxSize)), Time(static_cast<size_t>(maxSize)) {}

    Array<Vec3> Path;
    Array<float> Time;  // when each point is reached; later ones later
    int32_t Length = 0;
    float TotalTime = 0;

    void Clear();
    void AddPointWithTotalTime(Vec3 point, float totalTime);
    void AddPointWithStepTime(Vec3 point, float stepTime);  // after the previous point
    Vec3 GetPoint(float playingTime) const;  // the first point before its time, the last one after the end
};

}  // namespace vyr
