// What a player has done in timed events: their currency, attendance, conditions of units, missions.
#pragma once
#include "data/records/ScheduleInstances.h"
#include "data/tables/RewardInstance.h"

namespace vyr {

class ActEventInstance : public RewardInstance {
  public:
    uint32_t ActEventScheduleId = 0;
    int32_t ActEventGold = 0;

    RewardInstanceType Type() const override { return RewardInstanceType::ActEvent; }
    FIELDS(ActEventScheduleId, ActEventGold)
};

struct AttendanceInstance : SerializeData {
    int32_t ClassId = 0;
    uint8_t Progress = 0;        // days attended
    uint8_t RewardStep = 0;      // days whose reward was taken
    uint8_t ContinueCount = 0;   // days in a row
    uint8_t ContinueReward = 0;  // rewards for them that still wait
    FIELDS(ClassId, Progress, RewardStep, ContinueCount, ContinueReward)
};

struct AttendanceEventInstance : AttendanceInstance {
    uint32_t EventScheduleId = 0;

    // A board for players who come back starts over.
    static bool IsNeedToRestart(const AttendanceEventScheduleInstance& schedule, DateTime lastResetDate,
                                DateTime now);
    static bool CanStart(const AttendanceEventScheduleInstance& schedule, DateTime createDate,
                         DateTime lastResetDate, DateTime now);
    FIELDS_AFTER(AttendanceInstance, EventScheduleId)
};

struct EventBuffConditionInstance : ISerializeData {
    static constexpr uint8_t UsualCondition = 2;

    Dict<uint64_t, uint8_t> UnitConditions;

    uint8_t GetUnitCondition(uint64_t unitId) const {
        const uint8_t* condition = UnitConditions.Find(unitId);
        return condition ? *condition : UsualCondition;
    }
    FIELDS(UnitConditions)
};

struct QuestMissionEventInstance : SerializeData {
    uint32_t EventId = 0;
    uint8_t DayProgress = 0;  // 100: finished

    bool IsFinish() const { return DayProgress == 100; }
    FIELDS(EventId, DayProgress)
};

}  // namespace vyr
