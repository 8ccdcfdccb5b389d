/*
 * Keeps the attendance records that a player has been given and notes Attendance news after each
 * change. Events and their schedules are stored apart and meet through the schedule id, so the
 * refresh can judge an event by the dates of its schedule.
 */
#include "client/player/Attendances.h"

#include "client/PlayerNews.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"

namespace vyr {

void Attendances::SetAttendance(std::shared_ptr<AttendanceInstance> attendance) {
    Attendance = std::move(attendance);
    PlayerNews::Note(PlayerPart::Attendance);
}

void Attendances::UpdateAttendanceEvent(std::shared_ptr<AttendanceEventInstance> event) {
    AttendanceEventList.Set(event->EventScheduleId, event);
    PlayerNews::Note(PlayerPart::Attendance);
}

void Attendances::UpdateAttendanceEventSchedule(std::shared_ptr<AttendanceEventScheduleInstance> schedule) {
    AttendanceEventScheduleList.Set(schedule->ScheduleId, schedule);
    PlayerNews::Note(PlayerPart::Attendance);
}

void Attendances::UpdateAttendanceTimeRewardSchedule(
    std::shared_ptr<AttendanceTimeRewardScheduleInstance> schedule) {
    AttendanceTimeRewardScheduleList.Set(schedule->ScheduleId, schedule);
    PlayerNews::Note(PlayerPart::Attendance);
}

void Attendances::RefreshAttendanceEvent() {
    DateTime now = InfoManager::Now();
    for (uint32_t scheduleId : AttendanceEventList.Keys()) {
        const auto* schedule = AttendanceEventScheduleList.Find(scheduleId);
        // Both ends count as running: an event is kept when now equals StartDate or EndDate. An
        // event without a stored schedule is dropped too, so schedules have to be stored before
        // this runs.
        if (!schedule || now < (*schedule)->StartDate || (*schedule)->EndDate < now)
            AttendanceEventList.Remove(scheduleId);
    }
    PlayerNews::Note(PlayerPart::Attendance);
}

}  // namespace vyr
