// Dates and lengths of time, counted in ticks of 100 nanoseconds.
#pragma once
#include <compare>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "core/common/Enum.h"

namespace engine {

ENUM(DayOfWeek, int32_t, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

class TimeSpan {
  public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 10'000'000;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : _ticks(ticks) {}
    constexpr TimeSpan(int64_t hours, int64_t minutes, int64_t seconds)
        : _ticks(hours * TicksPerHour + minutes * TicksPerMinute + seconds * TicksPerSecond) {}
    constexpr TimeSpan(int64_t days, int64_t hours, int64_t minutes, int64_t seconds)
        : _ticks(days * TicksPerDay + TimeSpan(hours, minutes, seconds)._ticks) {}

    // Fractions count; what does not fit is an OverflowError.
    static TimeSpan FromDays(double days) { return From(days, TicksPerDay); }
    static TimeSpan FromHours(double hours) { return From(hours, TicksPerHour); }
    static TimeSpan FromMinutes(double minutes) { return From(minutes, TicksPerMinute); }
    static TimeSpan FromSeconds(double seconds) { return From(seconds, TicksPerSecond); }

    // [-][d.]hh:mm[:ss[.fraction]], or a whole number of days
    static std::optional<TimeSpan> TryParse(std::string_view text);

    constexpr int64_t Ticks() const { return _ticks; }
    // The parts: of 1 day and 2.5 hours these are 1, 2 and 30.
    constexpr int32_t Days() const { return static_cast<int32_t>(_ticks / TicksPerDay); }
    constexpr int32_t Hours() const { return static_cast<int32_t>(_ticks / TicksPerHour % 24); }
    constexpr int32_t Minutes() const { return static_cast<int32_t>(_ticks / TicksPerMinute % 60); }
    constexpr int32_t Seconds() const { return static_cast<int32_t>(_ticks / TicksPerSecond % 60); }
    constexpr int32_t Milliseconds() const {
        return static_cast<int32_t>(_ticks / TicksPerMillisecond % 1000);
    }
    constexpr double TotalDays() const { return static_cast<double>(_ticks) / TicksPerDay; }
    constexpr double TotalHours() const { return static_cast<double>(_ticks) / TicksPerHour; }
    constexpr double TotalMinutes() const { return static_cast<double>(_ticks) / TicksPerMinute; }
    constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }
    constexpr double TotalMilliseconds() const { return static_cast<double>(_ticks) / TicksPerMillisecond; }

    std::string ToString() const;  // [-][d.]hh:mm:ss[.fffffff]

    friend constexpr auto operator<=>(TimeSpan a, TimeSpan b) = default;
    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan(Wrap(a._ticks, b._ticks)); }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return a + -b; }
    constexpr TimeSpan operator-() const {
        return TimeSpan(static_cast<int64_t>(-static_cast<uint64_t>(_ticks)));
    }

  private:
    static TimeSpan From(double value, int64_t unit);
    static constexpr int64_t Wrap(int64_t a, int64_t b) {
        return static_cast<int64_t>(static_cast<uint64_t>(a) + static_cast<uint64_t>(b));
    }

    int64_t _ticks = 0;
};

// A day and a time of day, without a time zone. The default is the first moment of the year 1.
class DateTime {
  public:
    constexpr DateTime() = default;
    explicit DateTime(int64_t ticks);  // outside the years 1 to 9999: ArgumentError
    DateTime(int32_t year, int32_t month, int32_t day, int32_t hour = 0, int32_t minute = 0,
             int32_t second = 0);

    static DateTime MaxValue();
    static DateTime UtcNow();  // the machine's clock; the game asks its own clock
    int64_t ToUnixSeconds() const;
    DateTime ToLocalTime() const;      // taken as universal time
    DateTime ToUniversalTime() const;  // taken as local time

    // A date (year first, or month/day/year) with an optional time of day, AM or PM, and zone. One with a
    // zone becomes local time.
    static std::optional<DateTime> TryParse(std::string_view text);
    static DateTime Parse(std::string_view text);  // FormatError

    int64_t Ticks() const { return _ticks; }
    int32_t Year() const;
    int32_t Month() const;
    int32_t Day() const;
    int32_t DayOfYear() const;
    int32_t Hour() const { return TimeOfDay().Hours(); }
    int32_t Minute() const { return TimeOfDay().Minutes(); }
    int32_t Second() const { return TimeOfDay().Seconds(); }
    int32_t Millisecond() const { return TimeOfDay().Milliseconds(); }
    engine::DayOfWeek DayOfWeek() const;
    DateTime Date() const { return DateTime(_ticks - _ticks % TimeSpan::TicksPerDay); }
    TimeSpan TimeOfDay() const { return TimeSpan(_ticks % TimeSpan::TicksPerDay); }

    DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    DateTime AddMonths(int32_t months) const;  // the 31st becomes the month's last day
    DateTime AddYears(int32_t years) const { return AddMonths(years * 12); }

    // yyyy yy MM M dd d HH H hh h mm m ss s fff tt ddd stand for the parts; other characters for themselves.
    std::string Format(std::string_view pattern) const;
    std::string ToString() const { return Format("yyyy-MM-dd HH:mm:ss"); }

    friend constexpr auto operator<=>(DateTime a, DateTime b) = default;
    friend DateTime operator+(DateTime date, TimeSpan span);
    friend DateTime operator-(DateTime date, TimeSpan span) { return date + -span; }
    friend TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a._ticks - b._ticks); }

    static int32_t DaysInMonth(int32_t year, int32_t month);

  private:
    int64_t _ticks = 0;
};

}  // namespace engine

template <>
struct std::hash<engine::DateTime> {
    size_t operator()(engine::DateTime date) const { return std::hash<int64_t>()(date.Ticks()); }
};
