/*
 * Reads integers, floating-point numbers and booleans from text, writes floating-point numbers
 * back and rounds them. The number readers first try a fast path for plain digits, then a lenient
 * one that trims the text and sorts out signs. They report failure as a std::errc, which the
 * TryParse functions turn into nullopt and the Parse functions into an exception through Throw, so
 * both kinds accept the same texts. Nothing is kept between calls.
 */
#include "core/common/Numbers.h"

#include <charconv>
#include <cmath>

#include "core/common/Errors.h"

namespace engine {

namespace {


// Most numbers are written plainly: a digit first, and nothing behind.
template <class T>
bool ReadPlain(std::string_view text, T& value) {
    // Asking for a digit keeps out "inf" and "nan", which from_chars would otherwise accept for
    // floating-point types.
    if (text.empty() || !IsDigit(text[0])) return false;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // For "12abc" this is false although value already holds 12, so callers must overwrite or drop
    // value after a failure.
    return error == std::errc() && end == text.data() + text.size();
}

template <class T>
std::errc ReadInteger(std::string_view text, T& value) {
    if (ReadPlain(text, value)) return std::errc();
    text = Trim(text);
    // from_chars knows no plus sign, so it is taken off here. Without the check for a minus behind
    // it, "+-5" would read as -5.
    if (!text.empty() && text[0] == '+') {
        text.remove_prefix(1);
        if (!text.empty() && text[0] == '-') return std::errc::invalid_argument;
    }
    // An unsigned number may be written as "-0".
    if constexpr (std::is_unsigned_v<T>) {
        if (text.size() > 1 && text[0] == '-') {
            uint64_t magnitude = 0;
            // The digits are read as uint64_t whatever T is, and only a magnitude of 0 passes:
            // "-0" gives 0, while "-5" is out of range rather than malformed.
            std::errc error = ReadInteger(text.substr(1), magnitude);
            value = 0;
            if (error != std::errc()) return error;
            return magnitude == 0 ? std::errc() : std::errc::result_out_of_range;
        }
    }
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // from_chars stops at the first character it cannot use and still reports success, so text
    // left over, as in "12abc", has to be turned into an error here.
    if (error == std::errc() && end != text.data() + text.size()) return std::errc::invalid_argument;
    return error;
}

// Brings a lenient number into the strict form that the standard reader takes.
bool ToStrictFloat(std::string_view text, std::string& strict) {
    text = Trim(text);
    bool minus = false;
    bool hasSign = false;
    // Brackets count as the sign. With hasSign set, takeSign refuses another one, so "(-5)" fails
    // at the minus in the digit loop.
    if (text.size() > 1 && text.front() == '(' && text.back() == ')') {
        minus = hasSign = true;
        text = Trim(text.substr(1, text.size() - 2));
    }
    auto takeSign = [&](char c) {
        if (hasSign || (c != '-' && c != '+')) return false;
        minus = c == '-';
        return hasSign = true;
    };
    // At most one sign is taken, in front or behind: "5-" becomes "-5", but "-5-" keeps its last
    // minus and is refused at the end.
    if (!text.empty() && takeSign(text.front())) text = Trim(text.substr(1));
    if (!text.empty() && takeSign(text.back())) text = Trim(text.substr(0, text.size() - 1));

    size_t i = 0;
    bool anyDigit = false;
    if (minus) strict += '-';
    // Commas are dropped wherever they follow a digit, without regard to groups of three. A comma
    // in front of the first digit ends the loop and so makes the text fail.
    for (; i < text.size() && (IsDigit(text[i]) || (text[i] == ',' && anyDigit)); i++) {
        if (text[i] == ',') continue;
        strict += text[i];
        anyDigit = true;
    }
    if (i < text.size() && text[i] == '.') {
        // A digit is put on each bare side of the point: ".5" becomes "0.5" and "5." becomes
        // "5.0". These zeros do not set anyDigit, so a lone "." is still refused.
        if (!anyDigit) strict += '0';
        strict += text[i++];
        for (; i < text.size() && IsDigit(text[i]); i++) {
            strict += text[i];
            anyDigit = true;
        }
        if (strict.back() == '.') strict += '0';
    }
    if (!anyDigit) return false;
    if (i < text.size() && (text[i] == 'e' || text[i] == 'E')) {
        strict += 'e';
        i++;
        // A plus in the exponent is skipped and a minus kept, so "1E+5" becomes "1e5". An exponent
        // without digits is refused.
        if (i < text.size() && (text[i] == '+' || text[i] == '-')) {
            if (text[i] == '-') strict += '-';
            i++;
        }
        if (i == text.size()) return false;
        for (; i < text.size() && IsDigit(text[i]); i++) strict += text[i];
    }
    // Anything not consumed by now, such as a unit or a second point, makes the text no number.
    return i == text.size();
}

// Tries the plain form, then the strict form built by ToStrictFloat, and last the three names that
// Shortest writes for values without digits. The names must match exactly in letter case.
template <class T>
std::errc ReadFloat(std::string_view text, T& value) {
    if (ReadPlain(text, value)) return std::errc();
    std::string strict;
    if (!ToStrictFloat(text, strict)) {
        std::string_view name = Trim(text);
        if (name == "NaN")
            value = std::numeric_limits<T>::quiet_NaN();
        else if (name == "Infinity")
            value = std::numeric_limits<T>::infinity();
        else if (name == "-Infinity")
            value = -std::numeric_limits<T>::infinity();
        else
            return std::errc::invalid_argument;
        return std::errc();
    }
    auto [end, error] = std::from_chars(strict.data(), strict.data() + strict.size(), value);
    if (error == std::errc() && end != strict.data() + strict.size()) return std::errc::invalid_argument;
    if (error != std::errc::result_out_of_range) return error;
    // Too small a number reads as 0; only too large a one does not fit.
    double wide = std::strtod(strict.c_str(), nullptr);
    // from_chars reports both directions as out of range, and the size of the double tells them
    // apart. As a float, "1e-50" gives 1e-50 here and becomes 0, while "1e39" is above 1 and stays
    // an error.
    if (std::abs(wide) > 1) return error;
    value = static_cast<T>(wide);
    return std::errc();
}

// Maps the two kinds of failure to exception types. The quoted text is cut to 100 characters, so a
// huge input does not end up in the message.
[[noreturn]] void Throw(std::errc error, std::string_view text) {
    std::string quoted = "\"" + std::string(text.substr(0, 100)) + "\"";
    if (error == std::errc::result_out_of_range) throw OverflowError(quoted + " is too large or too small");
    throw FormatError(quoted + " is not a number");
}

template <class T>
std::string Shortest(T value) {
    // to_chars would write "nan" and "inf", which ReadFloat does not accept, so these values get
    // the names it knows.
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    // The longest doubles need well under 400 characters in this form: about 309 digits before the
    // point or some 325 places behind it. The buffer therefore suffices and error needs no check.
    char text[512];  // without an exponent, which readers of number lists would take for a number of its own
    auto [end, error] = std::to_chars(text, text + sizeof text, value, std::chars_format::fixed);
    return std::string(text, end);
}

}  // namespace

std::string ToLower(std::string_view text) {
    std::string lower(text);
    // Only the bytes of A to Z change, so the bytes of other UTF-8 letters pass through untouched.
    for (char& c : lower) {
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    }
    return lower;
}

// The result is a view into the caller's text and must not outlive it.
std::string_view Trim(std::string_view text) {
    constexpr std::string_view wide = "\u3000";  // the blank of Japanese
    // One blank goes per round, so ordinary and wide blanks may be mixed in any order. The wide
    // one takes several bytes and is compared and removed as a whole.
    while (!text.empty()) {
        if (IsSpace(text.front()))
            text.remove_prefix(1);
        else if (IsSpace(text.back()))
            text.remove_suffix(1);
        else if (text.starts_with(wide))
            text.remove_prefix(wide.size());
        else if (text.ends_with(wide))
            text.remove_suffix(wide.size());
        else
            break;
    }
    return text;
}

template <class T>
std::optional<T> TryParseInteger(std::string_view text) {
    T value{};
    if (ReadInteger(text, value) != std::errc()) return std::nullopt;
    return value;
}

template <class T>
T ParseInteger(std::string_view text) {
    T value{};
    if (std::errc error = ReadInteger(text, value); error != std::errc()) Throw(error, text);
    return value;
}

template <class T>
std::optional<T> TryParseFloat(std::string_view text) {
    T value{};
    if (ReadFloat(text, value) != std::errc()) return std::nullopt;
    return value;
}

template <class T>
T ParseFloat(std::string_view text) {
    T value{};
    if (std::errc error = ReadFloat(text, value); error != std::errc()) Throw(error, text);
    return value;
}

// The templates are defined in this file, so other files can link only against the types
// instantiated here. A further type needs its own line.
#define INTEGER(T)                                                  \
    template std::optional<T> TryParseInteger<T>(std::string_view); \
    template T ParseInteger<T>(std::string_view);
INTEGER(int8_t)
INTEGER(uint8_t)
INTEGER(int16_t) INTEGER(uint16_t) INTEGER(int32_t) INTEGER(uint32_t) INTEGER(int64_t) INTEGER(uint64_t)
#undef INTEGER
    template std::optional<float> TryParseFloat<float>(std::string_view);
template std::optional<double> TryParseFloat<double>(std::string_view);
template float ParseFloat<float>(std::string_view);
template double ParseFloat<double>(std::string_view);

std::optional<bool> TryParseBool(std::string_view text) {
    text = Trim(text);
    auto is = [text](std::string_view word) {
        // Setting bit 32 makes a Latin capital small: 'T' is 84 and becomes 116, 't'. No character
        // besides the two cases of a letter matches it.
        return text.size() == word.size() && std::equal(text.begin(), text.end(), word.begin(),
                                                        [](char a, char b) { return (a | 32) == b; });
    };
    if (is("true")) return true;
    if (is("false")) return false;
    return std::nullopt;
}

bool ParseBool(std::string_view text) {
    std::optional<bool> value = TryParseBool(text);
    if (!value) throw FormatError("\"" + std::string(text.substr(0, 100)) + "\" is neither true nor false");
    return *value;
}

std::string ToText(float value) { return Shortest(value); }
std::string ToText(double value) { return Shortest(value); }

void ThrowNoFit(double value) {
    throw OverflowError(ToText(value) + " does not fit into the number it should become");
}

// The floor makes rest lie from 0 up to 1 for negative values too: -2.5 gives -3 and 0.5, and as
// -3 is odd the result is -2. NaN and infinities come back as they are, for Truncate to refuse.
double RoundHalfEven(double value) {
    double whole = std::floor(value);
    double rest = value - whole;
    if (rest < 0.5) return whole;
    if (rest > 0.5) return whole + 1;
    return std::fmod(whole, 2) == 0 ? whole : whole + 1;
}

}  // namespace engine
