// The one clock. The window's loop or a test moves it, once a frame; in between it stands still.
#pragma once
#include <cstdint>

#include "core/common/DateTime.h"

namespace engine {

class Clock {
  public:
    static float Delta() { return _now.Delta; }              // length of this frame in game seconds
    static float RealDelta() { return _now.RealDelta; }      // the same, whatever the time scale
    static float SmoothDelta() { return _now.SmoothDelta; }  // Delta without its jumps
    static double Time() { return _now.Time; }               // game seconds since the start
    static double RealTime() { return _now.RealTime; }
    static uint64_t Frame() { return _now.Frame; }  // 0 before the first one

    // 0 stops game time, not frames. What is below 0 counts as 0.
    static float Scale() { return _now.Scale; }
    static void SetScale(float scale) { _now.Scale = scale > 0 ? scale : 0; }

    static DateTime UtcNow() { return _now.Utc; }
    static void SetUtcNow(DateTime utc) { _now.Utc = utc; }

  private:
    friend class Engine;
    static void Reset();
    static void Advance(float seconds);

    struct State {
        float Delta = 0, RealDelta = 0, SmoothDelta = 0, SmoothRealDelta = 0, Scale = 1;
        double Time = 0, RealTime = 0;
        uint64_t Frame = 0;
        DateTime Utc;
    };
    static State _now;
};

}  // namespace engine
