/*
 * Reads the one attendance message whose layout depends on its content, and enters all of them in
 * a packet table.
 */
#include "net/packets/AttendancePackets.h"

namespace vyr {

void ResponseAttendanceTakeReward::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, EventScheduleId);
    // With id 7 the record is read as an AttendanceEventInstance, with 0 as a plain
    // AttendanceInstance; the pointer's type tells ReadFields which.
    if (EventScheduleId) {
        std::shared_ptr<AttendanceEventInstance> event;
        ReadFields(buffer, index, event);
        Attendance = event;
    } else {
        ReadFields(buffer, index, Attendance);
    }
    ReadFields(buffer, index, Rewards);
}

void AddAttendancePackets(Packet::Table& table) {
    table.Add<RequestAttendanceTakeReward, ResponseAttendanceTakeReward, RequestAttendanceTakeContinueReward,
              ResponseAttendanceTakeContinueReward, RequestAttendanceTakeTimeReward,
              ResponseAttendanceTakeTimeReward, ResponseAttendanceTimeRewardSchedule>();
}

}  // namespace vyr
