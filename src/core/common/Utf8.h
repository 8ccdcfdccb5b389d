// Texts are kept in UTF-8. These work on whole characters, never on half of one.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

inline constexpr char32_t ReplacementCharacter = 0xFFFD;

// Takes the first character off the text; damaged bytes give the replacement character.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& out, char32_t character);

bool IsUtf8(std::string_view text);
std::string ToUtf8(std::string_view bytes);  // with replacement characters where the bytes are damaged

size_t CountCharacters(std::string_view text);
// The first characters of a text, at most so many.
std::string_view FirstCharacters(std::string_view text, size_t count);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

}  // namespace engine
