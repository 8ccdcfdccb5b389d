/*
 * Decodes and encodes UTF-8 one character at a time. TakeCharacter shortens the view it is given,
 * and the checking, counting, cutting and converting functions loop on it; they end because it
 * takes at least one byte from a text that is not empty. AppendCharacter writes the other way.
 * Both put U+FFFD in place of what is no character, so damaged input gives a result instead of an
 * error.
 */
#include "core/common/Utf8.h"

namespace engine {

char32_t TakeCharacter(std::string_view& text) {
    if (text.empty()) return 0;
    auto byte = [&text](size_t i) { return static_cast<uint8_t>(text[i]); };
    uint8_t first = byte(0);
    if (first < 0x80) {
        text.remove_prefix(1);
        return first;
    }
    size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // Keeps the payload bits of the first byte. For E2 82 AC the mask is 0x0F: 2, then 0x82, then
    // 0x20AC.
    char32_t character = first & (0x7F >> length);
    size_t taken = 1;
    // A stray tail byte, C0, C1 or anything above F4 cannot begin a character; it is taken alone.
    bool isRight = first >= 0xC2 && first <= 0xF4;
    while (isRight && taken < length && taken < text.size() && (byte(taken) & 0xC0) == 0x80) {
        character = character << 6 | (byte(taken) & 0x3F);
        // Too long forms, halves of pairs and numbers beyond the last character end at their second byte.
        if (taken == 1 && length == 3 && (character < 0x20 || (character >= 0x360 && character < 0x380)))
            break;
        // F0 8F gives 0x0F, a too long form; F4 90 gives 0x110, beyond U+10FFFF.
        if (taken == 1 && length == 4 && (character < 0x10 || character >= 0x110)) break;
        taken++;
    }
    text.remove_prefix(taken);
    return isRight && taken == length ? character : ReplacementCharacter;
}

void AppendCharacter(std::string& out, char32_t c) {
    if (c > 0x10FFFF || (c >= 0xD800 && c < 0xE000)) c = ReplacementCharacter;
    auto tail = [&out, c](int shift) { out += static_cast<char>(0x80 | (c >> shift & 0x3F)); };
    if (c < 0x80) {
        out += static_cast<char>(c);
    } else if (c < 0x800) {
        out += static_cast<char>(0xC0 | c >> 6);
        tail(0);
    } else if (c < 0x10000) {
        out += static_cast<char>(0xE0 | c >> 12);
        tail(6);
        tail(0);
    } else {
        out += static_cast<char>(0xF0 | c >> 18);
        tail(12);
        tail(6);
        tail(0);
    }
}

bool IsUtf8(std::string_view text) {
    while (!text.empty()) {
        std::string_view before = text;
        // A real U+FFFD in the text decodes to the same value, so its three bytes are compared.
        if (TakeCharacter(text) == ReplacementCharacter && before.substr(0, 3) != "\xEF\xBF\xBD")
            return false;
    }
    return true;
}

std::string ToUtf8(std::string_view bytes) {
    if (IsUtf8(bytes)) return std::string(bytes);
    std::string out;
    while (!bytes.empty()) AppendCharacter(out, TakeCharacter(bytes));
    return out;
}

size_t CountCharacters(std::string_view text) {
    size_t count = 0;
    for (; !text.empty(); count++) TakeCharacter(text);
    return count;
}

std::string_view FirstCharacters(std::string_view text, size_t count) {
    std::string_view rest = text;
    for (size_t i = 0; i < count && !rest.empty(); i++) TakeCharacter(rest);
    return text.substr(0, text.size() - rest.size());
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string out;
    while (!text.empty()) {
        char32_t c = TakeCharacter(text);
        if (c < 0x10000) {
            out += static_cast<char16_t>(c);
        } else {
            // 0xD7C0 is 0xD800 less 0x10000 >> 10. U+1F600 becomes D83D DE00.
            out += static_cast<char16_t>(0xD7C0 + (c >> 10));
            out += static_cast<char16_t>(0xDC00 | (c & 0x3FF));
        }
    }
    return out;
}

std::string FromUtf16(std::u16string_view text) {
    std::string out;
    for (size_t i = 0; i < text.size(); i++) {
        char32_t c = text[i];
        // A half without its partner is left as it is, and AppendCharacter replaces it.
        if (c >= 0xD800 && c < 0xDC00 && i + 1 < text.size() && (text[i + 1] & 0xFC00) == 0xDC00) {
            c = 0x10000 + ((c & 0x3FF) << 10) + (text[++i] & 0x3FF);
        }
        AppendCharacter(out, c);
    }
    return out;
}

}  // namespace engine
