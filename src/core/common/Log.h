// The program's log: lines on the standard error output, and the last ones kept to be read.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/common/Enum.h"

namespace engine {

ENUM(LogLevel, int32_t, Info, Warning, Error)

// May be called from any thread.
class Log {
  public:
    struct Line {
        LogLevel Level;
        std::string Text;
    };

    static void Info(std::string_view text) { Write(LogLevel::Info, text); }
    static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
    static void Error(std::string_view text) { Write(LogLevel::Error, text); }
    static void Write(LogLevel level, std::string_view text);
    static void Once(LogLevel level, std::string_view text);  // nothing when this text came before

    static std::vector<Line> Lines();             // the last thousand
    static bool Contains(std::string_view text);  // whether one of them has this text in it
    static size_t Count(LogLevel level);          // how many there were since the last Clear
    static void Clear();
    static void SetQuiet(bool quiet);  // keep the lines, print none
};

}  // namespace engine
