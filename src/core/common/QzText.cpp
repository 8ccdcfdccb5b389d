/*
 * Scans free text from left to right and collects the numbers or words it finds. The numeric
 * parsers share one template: it walks the runs of digits, passes each slice to the converter for
 * the element type and gathers the results. The word parser works by decoded characters instead,
 * so that letters beyond ASCII count too.
 */
#include "core/common/QzText.h"
#include "core/common/Numbers.h"

#include <cwctype>

#include "core/common/CommonDataTypeExtension.h"
#include "core/common/CommonExtension.h"
#include "core/common/Utf8.h"

namespace vyr::QzText {

namespace {


// Finds each number: an optional minus, optional white space, digits and, if allowed, a fraction.
template <class Use>
void ForEachNumber(std::string_view text, bool withFraction, Use use) {
    for (size_t i = 0; i < text.size();) {
        if (!IsDigit(text[i])) {
            i++;
            continue;
        }
        size_t begin = i;
        while (i < text.size() && IsDigit(text[i])) i++;
        // A point belongs to the number only if a digit follows: "3." gives 3, and "1.2.3" gives
        // 1.2 and 3.
        if (withFraction && i + 1 < text.size() && text[i] == '.' && IsDigit(text[i + 1])) {
            i++;
            while (i < text.size() && IsDigit(text[i])) i++;
        }
        // The sign is sought backwards from the digits, whatever stands before it, so "1-2" gives
        // 1 and -2.
        size_t sign = begin;
        while (sign > 0 && IsSpace(text[sign - 1])) sign--;
        if (sign > 0 && text[sign - 1] == '-') begin = sign - 1;
        use(text.substr(begin, i - begin));
    }
}

template <class T>
Array<T> Parse(std::string_view text, bool withFraction, bool ignoreZero, T (*convert)(std::string_view)) {
    if (text.empty()) return {};
    Array<T> values(Present);
    ForEachNumber(text, withFraction, [&](std::string_view number) {
        // A slice that starts with a minus holds at least one more character, so number[1] exists.
        // "- 5" becomes 0 here, and is then dropped if zeros are ignored.
        bool hasGap = number[0] == '-' && IsSpace(number[1]);
        T value = hasGap ? T() : convert(number);
        if (value != 0 || !ignoreZero) values.push_back(value);
    });
    return values;
}

bool IsWordCharacter(char32_t c) {
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    if (c < 128 || !unicode) return c == '_' || std::isalnum(static_cast<int>(c & 127));
    return iswalnum_l(static_cast<wint_t>(c), unicode);
}

bool IsSpaceCharacter(char32_t c) {
    if (c < 128) return IsSpace(static_cast<char>(c));
    return c == 0x85 || c == 0xA0 || c == 0x1680 || (c >= 0x2000 && c <= 0x200A) || c == 0x2028 ||
           c == 0x2029 || c == 0x202F || c == 0x205F || c == 0x3000;
}

}  // namespace

Array<int32_t> ParseIntArray(std::string_view text, bool ignoreZero) {
    return Parse<int32_t>(text, false, ignoreZero, CommonDataTypeExtension::ToInt);
}
Array<uint32_t> ParseUInt32Array(std::string_view text, bool ignoreZero) {
    return Parse<uint32_t>(text, false, ignoreZero, CommonDataTypeExtension::ToUInt);
}
Array<float> ParseFloatArray(std::string_view text) {
    return Parse<float>(text, true, false, CommonDataTypeExtension::ToFloat);
}

Array<std::string> ParseStringArray(std::string_view text) {
    if (text.empty()) return {};
    Array<std::string> words(Present);
    bool inWord = false;
    while (!text.empty()) {
        std::string_view rest = text;
        char32_t c = TakeCharacter(rest);
        bool isWord = IsWordCharacter(c);
        if (isWord && !inWord) words.push_back("");
        // White space extends a word but never starts one, so "ab , cd" gives "ab " with its
        // trailing space, then "cd".
        inWord = isWord || (inWord && IsSpaceCharacter(c));
        // The difference in sizes is the byte length of the character just taken, so its original
        // bytes are copied.
        if (inWord) words.back() += text.substr(0, text.size() - rest.size());
        text = rest;
    }
    return words;
}

std::string ToIntArrayString(const Array<int32_t>& val) { return CommonExtension::ToArrayString(val); }

}  // namespace vyr::QzText
