#include "net/packets/AttendancePackets.h"

namespace vyr {

void AddAttendancePackets(Packet::Table& table) {
    table.Add<RequestAttendanceTakeReward, RequestAttendanceTakeContinueReward,
              ResponseAttendanceTakeContinueReward, RequestAttendanceTakeTimeReward,
              ResponseAttendanceTakeTimeReward, ResponseAttendanceTimeRewardSchedule>();
}

}  // namespace vyr
