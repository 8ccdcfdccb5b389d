// Rewards for coming back and for staying.
#pragma once
#include "data/records/EventInstances.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// Carries the claims of attendance rewards and what they bring. Each of the three requests has a
// response with a record and the Rewards, while ResponseAttendanceTimeRewardSchedule has no
// request. ResponseAttendanceTakeReward is read and written by hand, as its EventScheduleId
// decides the type of its record; the others leave that to FIELDS.
struct RequestAttendanceTakeReward : Request<PacketType::AttendanceTakeReward> {
    uint32_t EventScheduleId = 0;
    uint8_t NextRewardStep = 0;
    FIELDS(EventScheduleId, NextRewardStep)
};
struct ResponseAttendanceTakeReward : Response<PacketType::AttendanceTakeReward> {
    uint32_t EventScheduleId = 0;                    // 0: the normal attendance
    std::shared_ptr<AttendanceInstance> Attendance;  // else an AttendanceEventInstance
    std::shared_ptr<vyr::Rewards> Rewards;

    // EventScheduleId has to go first: Deserialize needs it to know what type the record after it
    // has.
    void Serialize(Bytes buffer, int32_t& index) const override {
        WriteFields(buffer, index, EventScheduleId, Attendance, Rewards);
    }
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    // NAMED_FIELDS and not FIELDS, since Serialize and Deserialize are defined by hand.
    NAMED_FIELDS(EventScheduleId, Attendance, Rewards)
};

struct RequestAttendanceTakeContinueReward : Request<PacketType::AttendanceTakeContinueReward> {
    int32_t TakeCnt = 0;
    FIELDS(TakeCnt)
};
struct ResponseAttendanceTakeContinueReward : Response<PacketType::AttendanceTakeContinueReward> {
    std::shared_ptr<AttendanceInstance> Attendance;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Attendance, Rewards)
};

struct RequestAttendanceTakeTimeReward : Request<PacketType::AttendanceTakeTimeReward> {
    uint8_t NextPlayingReward = 0;
    FIELDS(NextPlayingReward)
};
struct ResponseAttendanceTakeTimeReward : Response<PacketType::AttendanceTakeTimeReward> {
    // The day's record, where the responses to the other two claims hold an AttendanceInstance.
    std::shared_ptr<PlayerDailyInstance> PlayerDaily;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(PlayerDaily, Rewards)
};

struct ResponseAttendanceTimeRewardSchedule : Response<PacketType::AttendanceTimeRewardSchedule> {
    List<std::shared_ptr<AttendanceTimeRewardScheduleInstance>> Schedules;
    FIELDS(Schedules)
};

}  // namespace vyr
