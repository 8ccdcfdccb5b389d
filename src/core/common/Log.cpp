/*
 * Keeps the latest log lines in memory and prints them to stderr unless told to be quiet. The
 * state is shared by the whole program under one mutex, which each method takes for itself.
 */
#include "core/common/Log.h"

#include <cstdio>
#include <deque>
#include <mutex>
#include <set>

namespace engine {

namespace {

constexpr size_t KeptLines = 1000;
std::mutex mutex;
std::deque<Log::Line> lines;
// By level, and including lines that have been dropped since.
size_t counts[3] = {};
// Grows with each new text until Clear.
std::set<std::string, std::less<>> onceLogged;
bool isQuiet = false;

}  // namespace

void Log::Write(LogLevel level, std::string_view text) {
    std::lock_guard lock(mutex);
    if (lines.size() == KeptLines) lines.pop_front();
    lines.push_back({level, std::string(text)});
    counts[static_cast<int>(level)]++;
    if (isQuiet) return;
    static constexpr const char* marks[] = {"", "warning: ", "error: "};
    // A string_view need not end in a zero, so its length is passed along.
    std::fprintf(stderr, "%s%.*s\n", marks[static_cast<int>(level)], static_cast<int>(text.size()),
                 text.data());
}

void Log::Once(LogLevel level, std::string_view text) {
    {
        // The block frees the mutex before Write takes it again; held on, it would block this
        // thread for good.
        std::lock_guard lock(mutex);
        // The text alone decides: the same words at another level are not logged again.
        if (!onceLogged.emplace(text).second) return;
    }
    Write(level, text);
}

std::vector<Log::Line> Log::Lines() {
    std::lock_guard lock(mutex);
    // A copy, so the caller can read it without the mutex.
    return {lines.begin(), lines.end()};
}

bool Log::Contains(std::string_view text) {
    std::lock_guard lock(mutex);
    for (const Line& line : lines) {
        if (line.Text.find(text) != std::string::npos) return true;
    }
    return false;
}

size_t Log::Count(LogLevel level) {
    std::lock_guard lock(mutex);
    return counts[static_cast<int>(level)];
}

// Whether the log is quiet stays as it was.
void Log::Clear() {
    std::lock_guard lock(mutex);
    lines.clear();
    onceLogged.clear();
    for (size_t& count : counts) count = 0;
}

void Log::SetQuiet(bool quiet) {
    std::lock_guard lock(mutex);
    isQuiet = quiet;
}

}  // namespace engine
