// How long things take that have no picture or sound of their own here. The flow of the game waits for
// them. One file a kind below assets/lengths. "90*" stands for all names that begin so and have no line of
// their own, "*" for those that are missing:
//
//     # name = seconds, then words for the kind; indented lines tell more
//     c_Run = 0.7 touch foot
//         0: hips 0 0.64 0  left 0.2 -0.3 0.2
//
// A line that does not read is logged with its file and number, and left out.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/common/Enum.h"

namespace engine {

ENUM(LengthKind, int32_t, Clip, Effect, Timeline, Sound, Voice, Video)

struct LengthEntry {
    struct Detail {
        std::string Name, Text;  // before and after the first colon
        int Line = 0;
    };

    std::string Name;
    float Seconds = 1;
    std::string Words;
    std::vector<Detail> Details;
    std::string File;
    int Line = 0;

    void LogUnreadable(int line, std::string_view what) const;  // names file and line
};

class Lengths {
  public:
    explicit Lengths(std::string folder);
    ~Lengths();

    const LengthEntry* Find(LengthKind kind, std::string_view name);  // none when it is missing
    // The default then, and a line in the log, once
    const LengthEntry& Get(LengthKind kind, std::string_view name);
    float Seconds(LengthKind kind, std::string_view name) { return Get(kind, name).Seconds; }
    std::vector<std::string> Names(LengthKind kind);

  private:
    struct File {
        std::map<std::string, LengthEntry, std::less<>> Entries;
        LengthEntry Default;
    };

    File& GetFile(LengthKind kind);
    static std::unique_ptr<File> Read(const std::string& path);

    std::string _folder;
    std::map<LengthKind, std::unique_ptr<File>> _files;  // read at their first use
};

}  // namespace engine
