// The boards on which a player collects a reward for each day of playing.
#pragma once
#include "core/common/Collections.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class Attendances {
  public:
    std::shared_ptr<AttendanceInstance> Attendance;                                         // of each month
    Dict<uint32_t, std::shared_ptr<AttendanceEventInstance>> AttendanceEventList{Present};  // by schedule
    Dict<uint32_t, std::shared_ptr<AttendanceEventScheduleInstance>> AttendanceEventScheduleList{Present};
    Dict<uint32_t, std::shared_ptr<AttendanceTimeRewardScheduleInstance>> AttendanceTimeRewardScheduleList{
        Present};

    void SetAttendance(std::shared_ptr<AttendanceInstance> attendance);
    void UpdateAttendanceEvent(std::shared_ptr<AttendanceEventInstance> event);
    void UpdateAttendanceEventSchedule(std::shared_ptr<AttendanceEventScheduleInstance> schedule);
    void UpdateAttendanceTimeRewardSchedule(std::shared_ptr<AttendanceTimeRewardScheduleInstance> schedule);
    void RefreshAttendanceEvent();  // drops those whose schedule does not run now
};

}  // namespace vyr
