// Values that a layout file may set, read while a component is made:
//
//   float delay = Authored("delay", 0.5f);
//
//   <ScoreBoard delay="0.8" teamBoxes="3">
//       <timeLabel position="0 120" text="00:00"/>
//       <teamBoxes0 active="false"/>
//   </ScoreBoard>
//
// How these files are written stands in Layout.h. A value that does not read is logged with file and line,
// and the default is used.
#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "core/common/Enum.h"

namespace engine {

float Authored(const char* key, float value);
inline float Authored(const char* key, double value) { return Authored(key, static_cast<float>(value)); }
int Authored(const char* key, int value);
bool Authored(const char* key, bool value);
std::string Authored(const char* key, const char* value);
glm::vec2 Authored(const char* key, glm::vec2 value);
glm::vec3 Authored(const char* key, glm::vec3 value);

// For types of other headers: the text as it stands in the file, and the complaint when it does not read.
std::optional<std::string> FindAuthored(const char* key);
void LogBadAuthored(const char* key);

template <NamedEnum E>
E Authored(const char* key, E value) {
    std::optional<std::string> text = FindAuthored(key);
    if (!text) return value;
    std::optional<E> member = TryParseEnum<E>(*text);
    if (!member) LogBadAuthored(key);
    return member.value_or(value);
}

}  // namespace engine
