// The texts of the program's language, by key. Whoever has them says how to find them.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/Engine.h"

namespace engine {

class TextTable : public Service {
  public:
    std::function<std::string(std::string_view key)> Source;

    std::string Find(std::string_view key) const { return Source ? Source(key) : std::string(key); }
};

}  // namespace engine
