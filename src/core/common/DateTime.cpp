/*
 * Keeps dates and spans as counts of 100-nanosecond ticks, dates from the start of the year 1, and
 * converts them to and from calendar parts, texts and local time. Parsing runs a Scanner over the
 * text, checks the ranges of the parts and only then computes ticks through TicksOf. The calendar
 * arithmetic is left to std::chrono, whose days start at 1970, so the helpers shift by
 * UnixEpochSeconds. Sums of a date and a span pass through the DateTime constructor, which throws
 * outside the years 1 to 9999.
 */
#include "core/common/DateTime.h"

#include <chrono>
#include <ctime>

#include "core/common/Errors.h"
#include "core/common/Numbers.h"

namespace engine {

namespace {

constexpr int64_t UnixEpochSeconds = 62'135'596'800;  // from the year 1 to 1970
// The last tick of the year 9999.
constexpr int64_t MaxTicks = 3'155'378'975'999'999'999;

struct CivilDate {
    int32_t Year, Month, Day;
};

// The shift is 719162 days, so that day number becomes 1970-01-01. The time of day falls away in
// the division.
std::chrono::sys_days DaysOf(int64_t ticks) {
    return std::chrono::sys_days(std::chrono::days(ticks / TimeSpan::TicksPerDay - UnixEpochSeconds / 86400));
}

CivilDate CivilOf(int64_t ticks) {
    std::chrono::year_month_day date(DaysOf(ticks));
    return {static_cast<int32_t>(date.year()), static_cast<int32_t>(static_cast<unsigned>(date.month())),
            static_cast<int32_t>(static_cast<unsigned>(date.day()))};
}

// Checks nothing, so callers must pass a date that exists.
int64_t TicksOf(int32_t year, int32_t month, int32_t day) {
    std::chrono::year_month_day date(std::chrono::year(year),
                                     std::chrono::month(static_cast<unsigned>(month)),
                                     std::chrono::day(static_cast<unsigned>(day)));
    return (std::chrono::sys_days(date).time_since_epoch().count() + UnixEpochSeconds / 86400) *
           TimeSpan::TicksPerDay;
}

// Expects a universal moment. The result is positive east of Greenwich, includes daylight saving
// time, and is 0 when the system cannot convert the moment.
int64_t LocalOffsetSeconds(int64_t unixSeconds) {
    std::time_t time = unixSeconds;
    std::tm local{};
    return localtime_r(&time, &local) ? local.tm_gmtoff : 0;
}

// Takes numbers and marks from the front of a text.
class Scanner {
  public:
    // Only a view is kept, so the text must outlive the scanner.
    explicit Scanner(std::string_view text) : _text(Trim(text)) {}
    bool AtEnd() const { return _at == _text.size(); }
    char Peek() const { return AtEnd() ? '\0' : _text[_at]; }
    // A mark that does not match leaves the position alone, so callers can try one alternative
    // after another.
    bool Take(char c) {
        if (Peek() != c) return false;
        _at++;
        return true;
    }
    bool TakeWord(std::string_view word) {
        for (size_t i = 0; i < word.size(); i++) {
            // Setting bit 32 makes ASCII letters lower case, so "pm" matches "PM". The position
            // moves only after the whole word has matched.
            if (_at + i >= _text.size() || (_text[_at + i] | 32) != (word[i] | 32)) return false;
        }
        _at += word.size();
        return true;
    }
    void SkipSpaces() {
        while (Peek() == ' ' || Peek() == '\t') _at++;
    }
    // The number of digits taken, 0 when none stands there or there are more than allowed.
    int Number(int most, int64_t& value) {
        int digits = 0;
        for (value = 0; Peek() >= '0' && Peek() <= '9'; _at++, digits++) {
            // The digits taken so far stay taken, so a caller cannot try another reading from the
            // same place.
            if (digits == most) return 0;
            value = value * 10 + (_text[_at] - '0');
        }
        return digits;
    }
    bool Fraction(int64_t& ticks) {  // after the point, seven digits count
        int64_t value = 0;
        int digits = 0;
        for (; Peek() >= '0' && Peek() <= '9'; _at++, digits++) {
            if (digits < 7) value = value * 10 + (_text[_at] - '0');
        }
        // Fills up to ticks: ".5" becomes 5000000. Digits after the seventh are passed over
        // without rounding.
        for (int i = digits; i < 7; i++) value *= 10;
        ticks = value;
        return digits > 0;
    }

  private:
    std::string_view _text;
    size_t _at = 0;
};

// Accepts the year first when it has three or four digits, otherwise month, day, year. Both marks
// must be the same.
bool ScanDate(Scanner& scan, int64_t& ticks) {
    int64_t first, second, third;
    int firstDigits = scan.Number(4, first);
    char mark = scan.Peek();
    if (!firstDigits || (mark != '-' && mark != '/' && mark != '.')) return false;
    scan.Take(mark);
    if (!scan.Number(2, second) || !scan.Take(mark)) return false;
    int thirdDigits = scan.Number(4, third);
    if (!thirdDigits) return false;
    if (firstDigits <= 2) {        // month, day, year
        // For "3/7/24" the first swap gives 24, 7, 3 and the second 24, 3, 7: year, month, day.
        std::swap(first, third);   // day? year first now
        std::swap(second, third);  // month in the middle
        // Two-digit years split at 50: 49 is 2049 and 50 is 1950.
        if (thirdDigits <= 2) first += first < 50 ? 2000 : 1900;
    }
    if (first < 1 || first > 9999 || second < 1 || second > 12 || third < 1) return false;
    // Must follow the check of the month, which DaysInMonth uses as an index.
    if (third > DateTime::DaysInMonth(static_cast<int32_t>(first), static_cast<int32_t>(second)))
        return false;
    ticks = TicksOf(static_cast<int32_t>(first), static_cast<int32_t>(second), static_cast<int32_t>(third));
    return true;
}

bool ScanTimeOfDay(Scanner& scan, int64_t& ticks) {
    int64_t hour, minute, second = 0, fraction = 0;
    if (!scan.Number(2, hour) || !scan.Take(':') || !scan.Number(2, minute)) return false;
    if (scan.Take(':') && !scan.Number(2, second)) return false;
    if (scan.Take('.') && !scan.Fraction(fraction)) return false;
    scan.SkipSpaces();
    bool isMorning = scan.TakeWord("AM");
    if (isMorning || scan.TakeWord("PM")) {
        if (hour < 1 || hour > 12) return false;
        // 12 AM becomes 0 and 12 PM becomes 12; 1 PM becomes 13.
        hour = hour % 12 + (isMorning ? 0 : 12);
    }
    if (hour > 23 || minute > 59 || second > 59) return false;
    ticks = TimeSpan(hour, minute, second).Ticks() + fraction;
    return true;
}

// Widens but never cuts: 7 in width 2 is "07", while 2024 in width 2 stays "2024".
void AppendPadded(std::string& out, int64_t value, size_t width) {
    std::string digits = std::to_string(value);
    if (digits.size() < width) out.append(width - digits.size(), '0');
    out += digits;
}

}  // namespace

TimeSpan TimeSpan::From(double value, int64_t unit) {
    return TimeSpan(Truncate<int64_t>(value * static_cast<double>(unit)));
}

// Reads "5" as five days, "5:30" as hours and minutes, and "1.02:03:04.5" as days, hours, minutes,
// seconds and a fraction.
std::optional<TimeSpan> TimeSpan::TryParse(std::string_view text) {
    Scanner scan(text);
    bool isNegative = scan.Take('-');
    int64_t first, hours = 0, minutes = 0, seconds = 0, fraction = 0, days = 0;
    if (!scan.Number(8, first)) return std::nullopt;
    if (scan.AtEnd()) {
        days = first;
    } else {
        hours = first;
        if (scan.Take('.')) {
            days = first;
            if (!scan.Number(2, hours)) return std::nullopt;
        }
        if (!scan.Take(':') || !scan.Number(2, minutes)) return std::nullopt;
        if (scan.Take(':') && !scan.Number(2, seconds)) return std::nullopt;
        if (scan.Take('.') && !scan.Fraction(fraction)) return std::nullopt;
    }
    // Hours are limited without a day part too, so "30:00" is refused and not carried into a day.
    if (!scan.AtEnd() || days > 10'675'199 || hours > 23 || minutes > 59 || seconds > 59) return std::nullopt;
    TimeSpan span(TimeSpan(days, hours, minutes, seconds).Ticks() + fraction);
    return isNegative ? -span : span;
}

std::string TimeSpan::ToString() const {
    // Negating as unsigned also gives the right magnitude for the lowest 64-bit value, which has
    // no positive counterpart.
    uint64_t ticks = _ticks < 0 ? -static_cast<uint64_t>(_ticks) : static_cast<uint64_t>(_ticks);
    std::string out = _ticks < 0 ? "-" : "";
    if (ticks >= TicksPerDay) out += std::to_string(ticks / TicksPerDay) + ".";
    AppendPadded(out, static_cast<int64_t>(ticks / TicksPerHour % 24), 2);
    out += ':';
    AppendPadded(out, static_cast<int64_t>(ticks / TicksPerMinute % 60), 2);
    out += ':';
    AppendPadded(out, static_cast<int64_t>(ticks / TicksPerSecond % 60), 2);
    // The fraction appears only when it is not zero, and then with all seven digits.
    if (ticks % TicksPerSecond) {
        out += '.';
        AppendPadded(out, static_cast<int64_t>(ticks % TicksPerSecond), 7);
    }
    return out;
}

DateTime::DateTime(int64_t ticks) : _ticks(ticks) {
    if (ticks < 0 || ticks > MaxTicks) throw ArgumentError("the date lies outside the years 1 to 9999");
}

DateTime::DateTime(int32_t year, int32_t month, int32_t day, int32_t hour, int32_t minute, int32_t second) {
    // The order matters: DaysInMonth is reached only once the month is known to be 1 to 12.
    bool isRight = year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 &&
                   day <= DaysInMonth(year, month) && hour >= 0 && hour < 24 && minute >= 0 && minute < 60 &&
                   second >= 0 && second < 60;
    if (!isRight) throw ArgumentError("there is no such date or time of day");
    _ticks = TicksOf(year, month, day) + TimeSpan(hour, minute, second).Ticks();
}

DateTime DateTime::MaxValue() { return DateTime(MaxTicks); }

DateTime DateTime::UtcNow() {
    auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime(UnixEpochSeconds * TimeSpan::TicksPerSecond +
                    std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100);
}

// Negative before 1970. Ticks are never negative, so the division always drops the part of a
// second towards the past.
int64_t DateTime::ToUnixSeconds() const { return _ticks / TimeSpan::TicksPerSecond - UnixEpochSeconds; }

DateTime DateTime::ToLocalTime() const { return *this + TimeSpan(0, 0, LocalOffsetSeconds(ToUnixSeconds())); }

DateTime DateTime::ToUniversalTime() const {
    // The offset belongs to the universal moment, which a first guess finds.
    int64_t guess = ToUnixSeconds() - LocalOffsetSeconds(ToUnixSeconds());
    // Suppose the offset goes from +1 to +2 hours at 01:00 universal time. Local 01:30 first looks
    // up +2 and guesses 23:30; the offset there is +1, which gives the right 00:30.
    return *this - TimeSpan(0, 0, LocalOffsetSeconds(guess));
}

// A text without a zone is returned as it stands. One with "Z" or an offset is converted to this
// machine's local time, so "10:00+02:00" passes through 08:00 universal.
std::optional<DateTime> DateTime::TryParse(std::string_view text) {
    Scanner scan(text);
    int64_t date, time = 0;
    if (!ScanDate(scan, date)) return std::nullopt;
    if (scan.AtEnd()) return DateTime(date);
    if (!scan.Take('T')) scan.SkipSpaces();
    if (!ScanTimeOfDay(scan, time)) return std::nullopt;
    DateTime result(date + time);
    scan.SkipSpaces();
    if (scan.AtEnd()) return result;

    int64_t hours = 0, minutes = 0;
    bool isEast = scan.Take('+');
    if (isEast || scan.Take('-')) {
        if (!scan.Number(2, hours)) return std::nullopt;
        scan.Take(':');
        // The minutes may be absent and then stay 0. Surplus digits are left in the text and fail
        // the AtEnd check below.
        scan.Number(2, minutes);
    } else if (!scan.Take('Z')) {
        return std::nullopt;
    }
    if (!scan.AtEnd() || hours > 14 || minutes > 59) return std::nullopt;
    TimeSpan offset(hours, minutes, 0);
    int64_t universal = result._ticks - (isEast ? offset : -offset).Ticks();
    // A day is kept free at both ends so that adding the local offset cannot leave the range and
    // throw from a method that reports failure by nullopt.
    if (universal < TimeSpan::TicksPerDay || universal > MaxTicks - TimeSpan::TicksPerDay)
        return std::nullopt;
    return DateTime(universal).ToLocalTime();
}

DateTime DateTime::Parse(std::string_view text) {
    std::optional<DateTime> date = TryParse(text);
    if (!date) throw FormatError("\"" + std::string(text.substr(0, 100)) + "\" is no date");
    return *date;
}

int32_t DateTime::Year() const { return CivilOf(_ticks).Year; }
int32_t DateTime::Month() const { return CivilOf(_ticks).Month; }
int32_t DateTime::Day() const { return CivilOf(_ticks).Day; }

int32_t DateTime::DayOfYear() const {
    return static_cast<int32_t>((_ticks - TicksOf(Year(), 1, 1)) / TimeSpan::TicksPerDay) + 1;
}

engine::DayOfWeek DateTime::DayOfWeek() const {
    // Day 0 was a Monday and gives 1, so the enumeration has to count from Sunday as 0.
    return static_cast<engine::DayOfWeek>((_ticks / TimeSpan::TicksPerDay + 1) % 7);
}

int32_t DateTime::DaysInMonth(int32_t year, int32_t month) {
    static constexpr int32_t days[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    // 2000 is a leap year, 1900 is not.
    bool isLeap = year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
    return month == 2 && isLeap ? 29 : days[month - 1];
}

DateTime DateTime::AddMonths(int32_t months) const {
    CivilDate date = CivilOf(_ticks);
    // Months are counted through from year 0, in 64 bits so that no argument overflows. January
    // 2024 is 24288; one month less is 24287, which splits into 2023 and 11, December.
    int64_t month = static_cast<int64_t>(date.Year) * 12 + date.Month - 1 + months;
    if (month < 12 || month >= 10000 * 12) throw ArgumentError("the date lies outside the years 1 to 9999");
    int32_t year = static_cast<int32_t>(month / 12);
    int32_t inYear = static_cast<int32_t>(month % 12) + 1;
    // The day is cut to the length of the new month: 31 January plus one month is the last of
    // February.
    return DateTime(year, inYear, std::min(date.Day, DaysInMonth(year, inYear))) + TimeOfDay();
}

DateTime operator+(DateTime date, TimeSpan span) {
    int64_t ticks;
    // An overflowing sum becomes -1, which the constructor refuses like any other date out of
    // range.
    if (__builtin_add_overflow(date._ticks, span.Ticks(), &ticks)) ticks = -1;
    return DateTime(ticks);
}

// Takes each run of one letter as a field whose length sets the width. There is no escaping: the
// letters handled below are always replaced, and other characters, such as the T between date and
// time, are copied.
std::string DateTime::Format(std::string_view pattern) const {
    CivilDate date = CivilOf(_ticks);
    std::string out;
    for (size_t i = 0; i < pattern.size();) {
        char c = pattern[i];
        size_t run = 1;
        while (i + run < pattern.size() && pattern[i + run] == c) run++;
        switch (c) {
            case 'y': AppendPadded(out, run <= 2 ? date.Year % 100 : date.Year, run); break;
            case 'M': AppendPadded(out, date.Month, run); break;
            case 'd':
                if (run >= 3)
                    out += EnumName(DayOfWeek()).substr(0, run == 3 ? 3 : std::string::npos);
                else
                    AppendPadded(out, date.Day, run);
                break;
            case 'H': AppendPadded(out, Hour(), run); break;
            // Hour 0 gives 11 % 12 + 1 = 12, and 13 gives 24 % 12 + 1 = 1.
            case 'h': AppendPadded(out, (Hour() + 11) % 12 + 1, run); break;
            case 'm': AppendPadded(out, Minute(), run); break;
            case 's': AppendPadded(out, Second(), run); break;
            case 'f': {
                std::string fraction;
                AppendPadded(fraction, _ticks % TimeSpan::TicksPerSecond, 7);
                // Cuts without rounding, and a run longer than seven still gives seven digits.
                out += fraction.substr(0, run);
                break;
            }
            case 't': out += Hour() < 12 ? "AM" : "PM"; break;
            default: out.append(run, c);
        }
        i += run;
    }
    return out;
}

}  // namespace engine
