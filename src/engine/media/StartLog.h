// What was started and when: sounds, effects, moves of figures, timelines, videos. Read by tests and by
// whoever follows the program without a picture.
#pragma once
#include <deque>
#include <string>
#include <string_view>

#include "core/common/Enum.h"

namespace engine {

ENUM(StartKind, int32_t, Sound, Voice, Music, Effect, Move, Timeline, Video)

class StartLog {
  public:
    struct Entry {
        double Time;  // real seconds since the program's start
        StartKind Kind;
        std::string Name;
        std::string Where;  // path of the object that started it, may be empty
    };

    void Add(double time, StartKind kind, std::string_view name, std::string_view where = {});
    const std::deque<Entry>& Entries() const { return _entries; }  // the last thousand
    int Count(StartKind kind, std::string_view name) const;
    void Clear() { _entries.clear(); }
    std::string Print() const;  // a line each

  private:
    std::deque<Entry> _entries;
};

}  // namespace engine
