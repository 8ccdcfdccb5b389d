/*
 * Turns spans and dates into the texts that players read. The texts with a single unit go through
 * one helper that finds the largest unit and pairs its number with a language key, so their
 * callers differ only in the keys they hand over. The current time comes from InfoManager, both
 * for what is open now and for how long ago somebody logged in.
 */
#include "client/rules/TimeTexts.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"

namespace vyr {

namespace {

std::string Text(LanguageKey key, int32_t number) { return LanguageManager::GetText(key, number); }

// The keys are given by position and share one type, so a swapped order would still compile and
// show the wrong unit.
struct UnitKeys {
    LanguageKey Days, Hours, Minutes, Seconds;
};

// The largest unit of which there is at least one.
std::string LargestUnit(TimeSpan time, const UnitKeys& keys) {
    // What lies below the chosen unit is dropped, not rounded: 1 day and 23 hours reads as 1 day.
    if (time.Days() >= 1) return Text(keys.Days, time.Days());
    if (time.Hours() >= 1) return Text(keys.Hours, time.Hours());
    if (time.Minutes() >= 1) return Text(keys.Minutes, time.Minutes());
    return time.Seconds() >= 1 ? Text(keys.Seconds, time.Seconds()) : "";
}

}  // namespace

std::string TimeTexts::GetTimeString(TimeSpan time) {
    std::string clock = FormatText("{0:00}:{1:00}:{2:00}", time.Hours(), time.Minutes(), time.Seconds());
    return time.Days() >= 1 ? Text(LanguageKey::ContinueDaily, time.Days()) + " " + clock : clock;
}

std::string TimeTexts::GetTimeStringFormatOne(TimeSpan time) {
    return LargestUnit(time,
                       {LanguageKey::Days, LanguageKey::Hours, LanguageKey::Minutes, LanguageKey::Seconds});
}

std::string TimeTexts::GetRemainTimeString(TimeSpan time, int32_t showTextIdx, bool showHourMinutes) {
    bool isFirst = showTextIdx == 0;
    // Two numbers are shown only from one hour up to a day: 3 hours 20 minutes gives both, while
    // 20 minutes or 2 days fall through to the single unit.
    if (showHourMinutes && time.Days() < 1 && time.Hours() >= 1) {
        return LanguageManager::GetText(
            isFirst ? LanguageKey::RemainHourMinutes : LanguageKey::RemainHourMinutes2, time.Hours(),
            time.Minutes());
    }
    return LargestUnit(time, isFirst ? UnitKeys{LanguageKey::RemainDays, LanguageKey::RemainHours,
                                                LanguageKey::RemainMinutes, LanguageKey::RemainSeconds}
                                     : UnitKeys{LanguageKey::RemainDays2, LanguageKey::RemainHours2,
                                                LanguageKey::RemainMinutes2, LanguageKey::RemainSeconds2});
}

std::string TimeTexts::GetPeriodText(DateTime start, DateTime end) {
    constexpr std::string_view form = "yyyy/MM/dd HH:mm";
    return LanguageManager::GetText(LanguageKey::ScheduleOpenTime) + ": " + start.Format(form) + " ~ " +
           end.Format(form);
}

void TimeTexts::SetLastLoginTime(Label& label, DateTime lastLogin) {
    TimeSpan span = InfoManager::Now() - lastLogin;
    std::string text = LargestUnit(span, {LanguageKey::DaysAgo, LanguageKey::HoursAgo,
                                          LanguageKey::MinutesAgo, LanguageKey::SecondsAgo});
    // The helper gives an empty text below one second, so a login just now reads as 0 seconds ago.
    label.SetText(text.empty() ? Text(LanguageKey::SecondsAgo, 0) : text);
}

DateTime TimeTexts::GetNextDay(DateTime time) { return GetAddDay(time, 1); }
// The time of day is dropped first, so days count from midnight: 15:30 on the 3rd plus 1 is 00:00
// on the 4th.
DateTime TimeTexts::GetAddDay(DateTime time, double addDay) { return time.Date().AddDays(addDay); }

bool TimeTexts::IsNow(DateTime start, DateTime end) { return IsInTime(InfoManager::Now(), start, end); }

}  // namespace vyr
