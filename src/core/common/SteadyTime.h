// A time that goes on evenly whatever happens to the clock it is told: what waits is reckoned by it.
#pragma once
#include <algorithm>

#include "core/common/DateTime.h"

namespace engine {

class SteadyTime {
  public:
    DateTime Now() const { return _steady; }

    // In every step. A leap of the clock, or a device that has slept, counts as one; so does a program that
    // has hung, unless its caller knows for how long.
    void GoOnTo(DateTime clock, double longestStep = 1) {
        constexpr double usualStep = 0.08;
        if (_clock == DateTime()) _clock = _steady = clock;
        double passed = (clock - _clock).TotalSeconds();
        _steady = _steady.AddSeconds(passed < 0 ? usualStep : std::min(passed, longestStep));
        _clock = clock;
    }

  private:
    DateTime _clock, _steady;
};

}  // namespace engine
