/*
 * Collects points with rising times and gives a smooth position between them; GetPoint needs at
 * least one point, and the constructor's size limits how many fit.
 */
#include "core/common/spare/QzCurves.h"

namespace vyr {

void QzSpline::Clear() {
    Length = 0;
    TotalTime = 0;
}

void QzSpline::AddPointWithTotalTime(Vec3 point, float totalTime) {
    Path[Length] = point;
    Time[Length] = totalTime;
    Length++;
    TotalTime = totalTime;
}

void QzSpline::AddPointWithStepTime(Vec3 point, float stepTime) {
    AddPointWithTotalTime(point, Length > 0 ? Time[Length - 1] + stepTime : stepTime);
}

Vec3 QzSpline::GetPoint(float playingTime) const {
    if (playingTime >= TotalTime) return Path[Length - 1];
    int32_t i = Length - 2;
    while (i >= 0 && playingTime < Time[i]) i--;
    // Reached before the first time, and also with a single point, where i starts at -1.
    if (i < 0) return Path[0];

    // At either end the missing neighbour is replaced by the end point itself.
    Vec3 p0 = Path[std::max(i - 1, 0)], p1 = Path[i], p2 = Path[i + 1],
         p3 = Path[std::min(i + 2, Length - 1)];
    float u = (playingTime - Time[i]) / (Time[i + 1] - Time[i]);
    return 0.5f * (2 * p1 + (p2 - p0) * u + (2 * p0 - 5 * p1 + 4 * p2 - p3) * (u * u) +
                   (3 * p1 - p0 - 3 * p2 + p3) * (u * u * u));
}

}  // namespace vyr
