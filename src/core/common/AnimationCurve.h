// A smooth curve through keys, for values that change over time.
#pragma once
#include <vector>

namespace engine {

class AnimationCurve {
  public:
    struct Key {
        float Time = 0, Value = 0;
        float InTangent = 0, OutTangent = 0;  // the slope before and after the key
    };

    AnimationCurve() = default;
    explicit AnimationCurve(std::vector<Key> keys);  // in any order

    // Before the first key its value, after the last one the last value; without keys 0.
    float Evaluate(float time) const;
    float Length() const { return _keys.empty() ? 0 : _keys.back().Time; }
    const std::vector<Key>& Keys() const { return _keys; }

  private:
    std::vector<Key> _keys;  // by time
};

}  // namespace engine
