/*
 * Keeps the latest thousand starts in order, dropping the oldest for a new one, and counts or
 * prints them.
 */
#include "engine/media/StartLog.h"

#include <cstdio>

namespace engine {

void StartLog::Add(double time, StartKind kind, std::string_view name, std::string_view where) {
    if (_entries.size() >= 1000) _entries.pop_front();
    _entries.push_back({time, kind, std::string(name), std::string(where)});
}

// Tells only of entries still kept, so it can't exceed 1000.
int StartLog::Count(StartKind kind, std::string_view name) const {
    return int(std::count_if(_entries.begin(), _entries.end(),
                             [&](const Entry& e) { return e.Kind == kind && e.Name == name; }));
}

std::string StartLog::Print() const {
    std::string text;
    for (const Entry& entry : _entries) {
        char time[32];
        // Padded so that the columns align: 12.5 is printed as "   12.500 ".
        std::snprintf(time, sizeof time, "%9.3f ", entry.Time);
        text += time + EnumName(entry.Kind) + " " + entry.Name +
                (entry.Where.empty() ? "" : " at " + entry.Where) + "\n";
    }
    return text;
}

}  // namespace engine
