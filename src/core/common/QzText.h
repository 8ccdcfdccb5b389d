// Lists of numbers and words out of free text: whatever else stands in the text only parts them.
#pragma once
#include <string>
#include <string_view>

#include "core/common/Collections.h"

namespace vyr {
using namespace engine;

namespace QzText {

// An empty text gives no list, one without numbers an empty one. What does not fit, or has white space
// between its minus and its digits, counts as 0.
Array<int32_t> ParseIntArray(std::string_view text, bool ignoreZero = false);
Array<uint32_t> ParseUInt32Array(std::string_view text, bool ignoreZero = false);
Array<float> ParseFloatArray(std::string_view text);
Array<std::string> ParseStringArray(std::string_view text);  // words with white space between them are one

// ---- nobody uses these so far ----

std::string ToIntArrayString(const Array<int32_t>& val);  // "1, 2, 3"

}  // namespace QzText
}  // namespace vyr
