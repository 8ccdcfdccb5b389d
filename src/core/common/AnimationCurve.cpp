/*
 * Keeps keys sorted by time and blends between the two around the asked time with a cubic that
 * meets their values and slopes.
 */
#include "core/common/AnimationCurve.h"

#include <algorithm>

namespace engine {

AnimationCurve::AnimationCurve(std::vector<Key> keys) : _keys(std::move(keys)) {
    std::stable_sort(_keys.begin(), _keys.end(), [](const Key& a, const Key& b) { return a.Time < b.Time; });
}

float AnimationCurve::Evaluate(float time) const {
    if (_keys.empty()) return 0;
    // The first key strictly later than `time`, so `length` is never 0, even where keys share a
    // time.
    auto after = std::upper_bound(_keys.begin(), _keys.end(), time,
                                  [](float t, const Key& key) { return t < key.Time; });
    if (after == _keys.begin()) return after->Value;
    if (after == _keys.end()) return _keys.back().Value;
    const Key &from = after[-1], &to = *after;
    float length = to.Time - from.Time, t = (time - from.Time) / length;
    float t2 = t * t, t3 = t2 * t;
    // Slopes are per unit of time while t runs from 0 to 1, hence the factor `length`.
    return (2 * t3 - 3 * t2 + 1) * from.Value + (t3 - 2 * t2 + t) * length * from.OutTangent +
           (3 * t2 - 2 * t3) * to.Value + (t3 - t2) * length * to.InTangent;
}

}  // namespace engine
