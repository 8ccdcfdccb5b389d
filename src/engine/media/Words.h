// Reads a line word by word.
#pragma once
#include <glm/vec3.hpp>
#include <string_view>
#include <utility>

#include "core/common/Numbers.h"

namespace engine {

// Holds a view, so the text must outlive it. The rest is trimmed after each word, so that an empty
// rest means the end; Next then gives an empty word.
class Words {
  public:
    explicit Words(std::string_view text) : _rest(Trim(text)) {}
    bool AtEnd() const { return _rest.empty(); }

    std::string_view Next() {
        std::string_view word = _rest.substr(0, _rest.find_first_of(" \t"));
        _rest = Trim(_rest.substr(word.size()));
        return word;
    }
    float Number() { return ParseFloat<float>(Next()); }  // FormatError
    glm::vec3 Place() {
        float x = Number(), y = Number();
        return {x, y, Number()};
    }
    // Takes all that is left, with the spaces in it.
    std::string_view Rest() { return std::exchange(_rest, {}); }

  private:
    std::string_view _rest;
};

}  // namespace engine
