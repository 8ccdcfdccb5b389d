/*
 * Answers when a schedule is open and when that next changes, and turns schedules of mixed kinds
 * into bytes and back. GetCurrentScheduleList in the header drives the time methods: it asks an
 * open schedule for its close date and a closed one for its open date. For the bytes, a table
 * shared by the whole file maps a type code to a factory. InitStatic fills it, and Read can make a
 * record only for a type found there.
 */
#include "data/records/ScheduleBasic.h"

#include "data/records/ScheduleInstances.h"

namespace vyr {

namespace {

Dict<ScheduleType, ScheduleInstance::Factory> scheduleTypes;

template <class Schedule>
void Register() {
    // A temporary record is built just to ask for its type, so the key and the factory come from
    // the same class and cannot disagree.
    scheduleTypes.Add(Schedule().ScheduleType(), [] { return std::make_shared<Schedule>(); });
}

}  // namespace

void ScheduleBasic::Set(bool dailyReset, DayOfWeek checkDay, TimeSpan startTime, TimeSpan endTime,
                        DateTime startDate, DateTime endDate) {
    Set(dailyReset, ToDayType(checkDay), startTime, endTime, startDate, endDate);
}

void ScheduleBasic::Set(bool dailyReset, DayType checkDay, TimeSpan startTime, TimeSpan endTime,
                        DateTime startDate, DateTime endDate) {
    DailyReset = dailyReset;
    CheckDay = checkDay;
    StartTime = startTime;
    EndTime = endTime;
    StartDate = startDate;
    EndDate = endDate;
}

bool ScheduleBasic::IsMatchingDay(DayOfWeek day) const {
    // CheckDay is a bit mask in which day n is bit n. A mask of 5 holds days 0 and 2: day 2 gives
    // 5 & 4, a match, and day 1 gives 5 & 2, none.
    return static_cast<int32_t>(CheckDay.Get()) & static_cast<int32_t>(ToDayType(day));
}

bool ScheduleBasic::IsOnSchedule(DateTime now) const {
    if (now < StartDate || now > EndDate) return false;
    if (DailyReset && !IsMatchingDay(now.DayOfWeek())) return false;
    // With the fraction kept, an end time of 21:59:59 would already be over at 21:59:59.5.
    TimeSpan time(now.Hour(), now.Minute(), now.Second());  // without the fraction
    return time >= StartTime && (EndTime <= TimeSpan() || time <= EndTime);
}

DateTime ScheduleBasic::NextCloseDate(DateTime now) const {
    if (EndTime > TimeSpan() && EndTime < TimeSpan(24, 0, 0)) {
        TimeSpan whole(EndTime.Hours(), EndTime.Minutes(), EndTime.Seconds());
        return std::min(EndDate, now.Date() + whole);
    }
    // Without an end time inside the day, it closes at the midnight that begins the first day not
    // in the mask. On day 5 with days 5 and 6 in the mask, i = 2 gives 7 % 7 = day 0, so it closes
    // two midnights ahead.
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
    // Reached only if the mask holds none of the seven days. GetCurrentScheduleList starts from
    // the same date, so such a schedule does not bring the next change nearer.
    return DateTime(2100, 1, 1);
}

const Dict<ScheduleType, ScheduleInstance::Factory>& ScheduleInstance::ScheduleTypes() {
    return scheduleTypes;
}

void ScheduleInstance::InitStatic() {
    // Emptied first, so that a second call builds the table anew instead of adding the same types
    // twice.
    scheduleTypes.Clear();
    Register<ActEventScheduleInstance>();
    Register<PackageScheduleInstance>();
    Register<EventStageScheduleInstance>();
    Register<AttendanceEventScheduleInstance>();
    Register<BundlePackageScheduleInstance>();
    Register<QuestMissionEventScheduleInstance>();
    Register<RealPvpHotTimeScheduleInstance>();
}

using WireType = As<int32_t, ScheduleType>;

void Wire<std::shared_ptr<IScheduleInstance>>::Write(Bytes buffer, int32_t& index,
                                                     const std::shared_ptr<IScheduleInstance>& schedule) {
    if (!schedule) ThrowNull("a schedule");
    // The type goes first, because Read needs it to choose the factory before it can read a single
    // field.
    Wire<WireType>::Write(buffer, index, schedule->ScheduleType());
    schedule->Serialize(buffer, index);
}

void Wire<std::shared_ptr<IScheduleInstance>>::Read(ConstBytes buffer, int32_t& index,
                                                    std::shared_ptr<IScheduleInstance>& schedule) {
    WireType type;
    Wire<WireType>::Read(buffer, index, type);
    const ScheduleInstance::Factory* make = scheduleTypes.Find(type.Get());
    // The record's length is not written, so a record of an unknown type cannot be skipped to
    // reach the next one.
    if (!make) throw DataError("there is no schedule of the type " + EnumName(type.Get()));
    schedule = (*make)();
    schedule->Deserialize(buffer, index);
}

}  // namespace vyr

void engine::FieldKind<std::shared_ptr<vyr::IScheduleInstance>>::Visit(
    FieldVisitor& visitor, std::shared_ptr<vyr::IScheduleInstance>& schedule) {
    if (!visitor.BeginObject(schedule != nullptr)) return;
    if (visitor.IsReading()) throw ArgumentError("schedules have no form but the binary one");
    vyr::ScheduleType type = schedule->ScheduleType();
    if (visitor.Field("ScheduleType")) engine::Visit(visitor, type);
    schedule->VisitFields(visitor);
    visitor.EndObject();
}
