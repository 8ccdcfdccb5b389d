// What a skill does, with a mark behind each percentage that the next level raises: "14% (+2.0%) chance".
#pragma once
#include <string>
#include <string_view>

namespace vyr {

// The same text with the numbers of this level and of the next one.
std::string MarkGains(std::string_view now, std::string_view next);

}  // namespace vyr
