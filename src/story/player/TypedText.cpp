/*
 * Cuts a text for a typing effect: EndOfLetters finds the byte where the shown part ends, and
 * FirstLettersOf puts the rest behind the unseen mark.
 */
#include "story/player/TypedText.h"

#include <algorithm>

#include "core/common/Utf8.h"
#include "engine/draw/TextLayout.h"
#include "story/script/DialogueTextInfo.h"

namespace vyr {
using namespace engine;

// Where they end. Colour marks take no time, and are never cut.
static size_t EndOfLetters(const std::string& text, float count) {
    constexpr size_t startLength = 8, endLength = 3;  // "[FFEE00]", "[-]"
    auto left = static_cast<size_t>(std::max(count, 0.0f));
    size_t at = 0;
    while (at < text.size()) {
        // Marks are passed before the count is checked, so those right after the last letter
        // belong to the shown part: "ab[FFEE00]c" with 2 ends at 10.
        if (text[at] == '[' && FindColorStart(text, at) == at) {
            at += startLength;
        } else if (text[at] == '[' && FindColorEnd(text, at) == at) {
            at += endLength;
        } else if (left-- == 0) {
            break;
        } else {
            std::string_view rest = std::string_view(text).substr(at);
            TakeCharacter(rest);
            at = text.size() - rest.size();
        }
    }
    return at;
}

std::string FirstLettersOf(const std::string& text, float count) {
    constexpr const char* unseen = "[00000000]";
    size_t end = EndOfLetters(text, count);
    if (end == text.size()) return text;
    // Marks in the rest must go, or they would colour its letters again.
    return text.substr(0, end) + unseen + StripMarkup(std::string_view(text).substr(end));
}

}  // namespace vyr
