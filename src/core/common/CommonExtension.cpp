/*
 * Compares dates by numbering their days and weeks, and finds the Sundays around a date.
 */
#include "core/common/CommonExtension.h"

#include "core/common/CommonDataTypeExtension.h"

namespace vyr::CommonExtension {

namespace {

// The first day of the year 1 was a Monday.
int64_t WeekNumber(DateTime date) { return (date.Ticks() / TimeSpan::TicksPerDay + 1) / 7; }

int32_t DayNumber(DateTime date) { return (date - DateTime(2000, 1, 1)).Days(); }

}  // namespace

int32_t GetDiffDay(DateTime d1, DateTime d2) { return std::abs(DayNumber(d1) - DayNumber(d2)); }
bool IsSameDay(DateTime d1, DateTime d2) { return CommonDataTypeExtension::IsSameDay(d1, d2); }
// Day 5, a Saturday, gives 6 / 7 = 0 and day 6 gives 7 / 7 = 1, so the number changes at Sunday's
// midnight.
bool IsSameWeek(DateTime d1, DateTime d2) { return WeekNumber(d1) == WeekNumber(d2); }
bool IsSameMonth(DateTime d1, DateTime d2) { return d1.Year() == d2.Year() && d1.Month() == d2.Month(); }
// Relies on Sunday being 0: a Wednesday goes back 3 days.
DateTime GetLatestPastSunday(DateTime t) { return t.Date().AddDays(-static_cast<int32_t>(t.DayOfWeek())); }
DateTime GetNearestFutureSunday(DateTime t) { return GetLatestPastSunday(t).AddDays(7); }

}  // namespace vyr::CommonExtension
