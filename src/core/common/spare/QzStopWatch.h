// Takes the time between a start and a stop.
#pragma once
#include <iostream>

#include "core/common/DateTime.h"
#include "core/common/Numbers.h"

namespace vyr {
using namespace engine;

class QzStopWatch {
  public:
    void Start() { _startedTime = DateTime::UtcNow(); }
    void Stop() { _endTime = DateTime::UtcNow(); }
    TimeSpan TotalTime() const { return _endTime - _startedTime; }
    std::string GetLog() const { return "Time : " + ToText(TotalTime().TotalSeconds()); }
    void Print() const { std::cout << GetLog() << std::endl; }

  private:
    DateTime _startedTime, _endTime;
};

}  // namespace vyr
