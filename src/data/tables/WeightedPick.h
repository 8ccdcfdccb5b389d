// Draws one of several things, each as often as its weight says.
//
//   _pick = WeightedPick(Groups, &Group::Probability);     // at load: sorts them, the heaviest first
//   int32_t i = _pick.Draw();                              // -1 when no weight is above 0
#pragma once
#include <algorithm>
#include <functional>
#include <vector>

#include "core/common/Errors.h"
#include "core/common/QzRandom.h"

namespace vyr {

class XElement;

// A weight that an attribute tells as a decimal number. What stands behind its point counts for nothing.
int32_t ReadWeight(const XElement& e, const char* name);

class WeightedPick {
  public:
    WeightedPick() = default;
    template <class Items, class Weight>
    WeightedPick(Items& items, Weight weight) {
        auto heavier = [&](const auto& a, const auto& b) {
            return std::invoke(weight, a) > std::invoke(weight, b);
        };
        std::stable_sort(items.begin(), items.end(), heavier);
        for (const auto& item : items) Add(std::invoke(weight, item));
    }

    int32_t Total() const { return _sums.empty() ? 0 : _sums.back(); }
    int32_t Draw() const { return At(QzRandom::Next(Total())); }
    int32_t At(int32_t drawn) const {  // the first one whose running sum exceeds it
        auto found = std::find_if(_sums.begin(), _sums.end(), [drawn](int32_t sum) { return drawn < sum; });
        return found == _sums.end() ? -1 : static_cast<int32_t>(found - _sums.begin());
    }

  private:
    void Add(int32_t weight) {
        int32_t sum;
        if (__builtin_add_overflow(Total(), weight, &sum))
            throw OverflowError("the weights are too large together");
        _sums.push_back(sum);
    }

    std::vector<int32_t> _sums;
};

}  // namespace vyr
