/*
 * Decides whether an attendance board may start, or start over, for a player.
 */
#include "data/records/EventInstances.h"

namespace vyr {

bool AttendanceEventInstance::IsNeedToRestart(const AttendanceEventScheduleInstance& schedule,
                                              DateTime lastResetDate, DateTime now) {
    // Date() drops the time of day, so calendar days count: a reset at 23:00 on the 1st with
    // EventValue 7 is due from midnight on the 8th.
    return schedule.EventType == AttendanceEventType::Return &&
           (now.Date() - lastResetDate.Date()).Days() >= schedule.EventValue;
}

bool AttendanceEventInstance::CanStart(const AttendanceEventScheduleInstance& schedule, DateTime createDate,
                                       DateTime lastResetDate, DateTime now) {
    if (schedule.EventType == AttendanceEventType::NewAccount)
        return (now.Date() - createDate.Date()).Days() >= schedule.EventValue;
    // Types other than NewAccount and Return can start at once.
    return schedule.EventType != AttendanceEventType::Return || IsNeedToRestart(schedule, lastResetDate, now);
}

}  // namespace vyr
