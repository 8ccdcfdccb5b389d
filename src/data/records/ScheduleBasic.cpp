#include "data/records/ScheduleBasic.h"

#include "data/records/ScheduleInstances.h"

namespace vyr {

namespace {

Dict<ScheduleType, ScheduleInstance::Factory> scheduleTypes;

template <class Schedule>
void Register() {
    scheduleTypes.Add(Schedule().ScheduleType(), [] { return std::make_shared<Schedule>(); });
}

}  // namespace

void ScheduleBasic::Set(bool dailyReset, DayOfWeek checkDay, TimeSpan startTime, TimeSpan endTime, DateTime startDate,
                        DateTime endDate) {
    Set(dailyReset, ToDayType(checkDay), startTime, endTime, startDate, endDate);
}

void ScheduleBasic::Set(bool dailyReset, DayType checkDay, TimeSpan startTime, TimeSpan endTime, DateTime startDate,
                        DateTime endDate) {
    DailyReset = dailyReset;
    CheckDay = checkDay;
    StartTime = startTime;
    EndTime = endTime;
    StartDate = startDate;
    EndDate = endDate;
}

bool ScheduleBasic::IsMatchingDay(DayOfWeek day) const {
    return static_cast<int32_t>(CheckDay.Get()) & static_cast<int32_t>(ToDayType(day));
}

bool ScheduleBasic::IsOnSchedule(DateTime now) const {
    if (now < StartDate || now > EndDate) return false;
    if (DailyReset && !IsMatchingDay(now.DayOfWeek())) return false;
    TimeSpan time(now.Hour(), now.Minute(), now.Second());  // without the fraction
    return time >= StartTime && (EndTime <= TimeSpan() || time <= EndTime);
}

DateTime ScheduleBasic::NextCloseDate(DateTime now) const {
    if (EndTime > TimeSpan() && EndTime < TimeSpan(24, 0, 0)) {
        TimeSpan whole(EndTime.Hours(), EndTime.Minutes(), EndTime.Seconds());
        return std::min(EndDate, now.Date() + whole);
    }
    for (int32_t i = 1; i <= 6 && DailyReset; i++) {
        DayOfWeek day = static_cast<DayOfWeek>((static_cast<int32_t>(now.DayOfWeek()) + i) % 7);
        if (!IsMatchingDay(day)) return now.Date() + TimeSpan(i, 0, 0, 0);
    }
    return EndDate;
}

DateTime ScheduleBasic::NextOpenDate(DateTime now) const {
    if (!DailyReset) return std::max(now, StartDate);
    for (int32_t i = 0; i <= 6; i++) {
        DateTime day = now.Date() + TimeSpan(i, 0, 0, 0);
        if (IsMatchingDay(day.DayOfWeek())) {
            return day + TimeSpan(StartTime.Hours(), StartTime.Minutes(), StartTime.Seconds());
        }
    }
    return DateTime(2100, 1, 1);
}

const Dict<ScheduleType, ScheduleInstance::Factory>& ScheduleInstance::ScheduleTypes() { return scheduleTypes; }

void ScheduleInstance::InitStatic() {
    scheduleTypes.Clear();
    Register<ActEventScheduleInstance>();
    Register<PackageScheduleInstance>();
    Register<EventStageScheduleInstance>();
    Register<AttendanceEventScheduleInstance>();
    Register<BundlePackageScheduleInstance>();
    Register<QuestMissionEventScheduleInstance>();
    Register<RealPvpHotTimeScheduleInstance>();
}

}  // namespace vyr
