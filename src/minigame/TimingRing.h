// Tells when to strike: a ring closes around a circle. The circle's bands are as wide as the time in which a
// strike is perfect, and great.
//
//   ring->Play(1.3f, 0.05f, 0.08f);      // it meets the circle in 1.3 seconds
#pragma once
#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

class TimingRing : public Widget {
  public:
    void Play(float seconds, float perfectSeconds, float greatSeconds);  // the latter before and after it
    void SetPaused(bool isPaused) { _isPaused = isPaused; }
    float SecondsLeft() const { return _seconds - _time; }  // until it meets the circle

    void OnStep() override;
    void Draw(const Brush& brush) const override;

  private:
    float Radius() const;  // of the ring that closes

    float _time = 0, _seconds = 1, _perfect = 0, _great = 0;
    bool _isPaused = false;
};

}  // namespace vyr
