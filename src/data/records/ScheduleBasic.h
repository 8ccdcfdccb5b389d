// A schedule with a range of dates, days of the week and a daily window of time. Client and server must give
// the same answers.
#pragma once
#include <functional>

#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class ScheduleBasic : public SerializeData {
  public:
    uint32_t Id = 0;
    bool DailyReset = false;  // open only on the days below
    As<int32_t, DayType> CheckDay{};
    DateTime StartDate;  // both ends included, here and below
    DateTime EndDate;
    TimeSpan StartTime;
    TimeSpan EndTime;  // zero or less: open until the day ends

    static DayType ToDayType(DayOfWeek day) { return static_cast<DayType>(1 << static_cast<int32_t>(day)); }
    void Set(bool dailyReset, DayOfWeek checkDay, TimeSpan startTime, TimeSpan endTime, DateTime startDate,
             DateTime endDate);
    void Set(bool dailyReset, DayType checkDay, TimeSpan startTime, TimeSpan endTime, DateTime startDate,
             DateTime endDate);

    bool IsOnSchedule(DateTime now) const;
    bool IsMatchingDay(DayOfWeek day) const;
    DateTime NextCloseDate(DateTime now) const;  // of an open one
    DateTime NextOpenDate(DateTime now) const;   // of a closed one

    // Those that are open now, and when that changes next.
    template <class Schedules>
    static auto GetCurrentScheduleList(const Schedules& allList, DateTime now, DateTime& nextChangeTime) {
        std::vector<std::decay_t<decltype(*std::begin(allList))>> open;
        nextChangeTime = DateTime(2100, 1, 1);
        for (const auto& schedule : allList) {
            bool isOpen = schedule->IsOnSchedule(now);
            if (isOpen) open.push_back(schedule);
            nextChangeTime =
                std::min(nextChangeTime, isOpen ? schedule->NextCloseDate(now) : schedule->NextOpenDate(now));
        }
        return open;
    }

    FIELDS(Id, DailyReset, CheckDay, StartDate, EndDate, StartTime, EndTime)
};

// A schedule that comes in the list after the login, each with the code of its kind.
class IScheduleInstance : public SerializeData {
  public:
    virtual vyr::ScheduleType ScheduleType() const = 0;
    virtual int32_t GetPacketSize() const = 0;  // for cutting the list into pages; not below the real size
    virtual void VisitFields(FieldVisitor& visitor) = 0;
};

// In lists of any kinds each is written after its type, without a presence byte.
template <>
struct Wire<std::shared_ptr<IScheduleInstance>> {
    static constexpr size_t MinSize = 4;
    static void Write(Bytes buffer, int32_t& index, const std::shared_ptr<IScheduleInstance>& schedule);
    static void Read(ConstBytes buffer, int32_t& index, std::shared_ptr<IScheduleInstance>& schedule);
};

// Makes an empty record of each kind.
class ScheduleInstance {
  public:
    using Factory = std::function<std::shared_ptr<IScheduleInstance>()>;
    static const Dict<ScheduleType, Factory>& ScheduleTypes();
    static void InitStatic();  // once, before any packet is read
};

}  // namespace vyr

template <>
struct engine::FieldKind<std::shared_ptr<vyr::IScheduleInstance>> {
    static void Visit(FieldVisitor& visitor, std::shared_ptr<vyr::IScheduleInstance>& schedule);
};
