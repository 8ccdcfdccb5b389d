/*
 * Works by calendar periods, not by elapsed time, so a daily counter touched at 23:59 is stale at
 * midnight.
 */
#include "data/records/ProjectExtension.h"

#include "core/common/CommonExtension.h"
#include "data/records/ScheduleInstances.h"

namespace vyr::ProjectExtension {

bool IsNeedToReset(DateTime buyDate, DateTime now, ResetType resetType, const ActEvents& actEvents) {
    switch (resetType) {
        case ResetType::Daily: return !CommonExtension::IsSameDay(buyDate, now);
        case ResetType::Weekly: return !CommonExtension::IsSameWeek(buyDate, now);
        case ResetType::Monthly: return !CommonExtension::IsSameMonth(buyDate, now);
        case ResetType::ActEvent:
            // An event renews a counter only while it runs, and only if it started after the
            // counter was last touched.
            return std::any_of(actEvents.begin(), actEvents.end(), [&](const auto& event) {
                return event->StartDate > buyDate && event->StartDate <= now && now <= event->EndDate;
            });
        default: return false;
    }
}

DateTime GetNextResetDateTime(DateTime d, ResetType resetType) {
    switch (resetType) {
        case ResetType::Daily: return d.Date() + TimeSpan(1, 0, 0, 0);
        // Sunday counts as 0, so a Wednesday (3) moves on 4 days and a Sunday a full 7.
        case ResetType::Weekly: return d.Date() + TimeSpan(7 - static_cast<int64_t>(d.DayOfWeek()), 0, 0, 0);
        // Going back to the 1st first avoids a day that the next month lacks.
        case ResetType::Monthly: return DateTime(d.Year(), d.Month(), 1).AddMonths(1);
        default: return d;
    }
}

}  // namespace vyr::ProjectExtension
