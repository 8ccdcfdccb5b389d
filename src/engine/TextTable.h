// The texts of the program's language, by key. Whoever has them says how to find them, and when they have
// changed: patterns for copies are then made anew.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/Engine.h"

namespace engine {

class TextTable : public Service {
  public:
    std::function<std::string(std::string_view key)> Source;

    int Version = 0;

    std::string Find(std::string_view key) const { return Source ? Source(key) : std::string(key); }
};

}  // namespace engine
