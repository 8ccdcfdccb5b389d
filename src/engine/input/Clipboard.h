// The text that was copied last: the system's with a window, the program's own without.
#pragma once
#include <string>

namespace engine {

class Clipboard {
  public:
    static void Set(const std::string& text);
    static std::string Get();
};

}  // namespace engine
