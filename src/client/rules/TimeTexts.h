// Times as players read them.
#pragma once
#include <string>

#include "core/common/DateTime.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class TimeTexts {
  public:
    static std::string GetTimeString(TimeSpan time);           // "02:10:05", with days in front
    static std::string GetTimeStringFormatOne(TimeSpan time);  // the largest unit only; empty below a second
    // The same for what is left, in one of two styles (0 and 1).
    static std::string GetRemainTimeString(TimeSpan time, int32_t showTextIdx = 0,
                                           bool showHourMinutes = false);
    static std::string GetPeriodText(DateTime start, DateTime end);  // when something is open
    static void SetLastLoginTime(Label& label, DateTime lastLogin);

    static DateTime GetNextDay(DateTime time);
    static DateTime GetAddDay(DateTime time, double addDay);
    static bool IsInTime(DateTime time, DateTime start, DateTime end) { return start <= time && time <= end; }
    static bool IsNow(DateTime start, DateTime end);
    template <class Schedule>
    static bool IsRunning(const Schedule& schedule) {
        return IsNow(schedule.StartDate, schedule.EndDate);
    }
};

}  // namespace vyr
