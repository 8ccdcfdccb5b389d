// Texts that are written letter by letter.
#pragma once
#include <string>

namespace vyr {

// With its first letters only. What is still to come has its room already, so that no word jumps to the next
// line. The text itself when that was all.
std::string FirstLettersOf(const std::string& text, float count);

}  // namespace vyr
