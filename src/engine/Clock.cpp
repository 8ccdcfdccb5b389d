/*
 * Keeps the time state that the static readers return, and moves it forward by one frame at a
 * time.
 */
#include "engine/Clock.h"

namespace engine {

Clock::State Clock::_now;

void Clock::Reset() {
    _now = {};
    _now.Utc = DateTime::UtcNow();
}

void Clock::Advance(float seconds) {
    bool isFirst = _now.Frame == 0;
    _now.Frame++;
    _now.RealDelta = seconds;
    _now.Delta = seconds * _now.Scale;
    // A fifth of the gap closes each frame: after 0.010, a frame of 0.060 gives 0.020.
    _now.SmoothRealDelta = isFirst ? seconds : _now.SmoothRealDelta + (seconds - _now.SmoothRealDelta) * 0.2f;
    _now.SmoothDelta = _now.SmoothRealDelta * _now.Scale;
    _now.RealTime += _now.RealDelta;
    _now.Time += _now.Delta;
    _now.Utc = _now.Utc + TimeSpan::FromSeconds(seconds);
}

}  // namespace engine
