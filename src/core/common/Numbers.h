// Numbers from texts, and between types. What does not read or does not fit is an error, never 0.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

inline bool IsDigit(char c) { return c >= '0' && c <= '9'; }
inline bool IsSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

std::string_view Trim(std::string_view text);  // without the white space around it
std::string ToLower(std::string_view text);    // Latin letters made small

// Decimal digits with an optional leading sign and white space around.
template <class T>
std::optional<T> TryParseInteger(std::string_view text);  // none also when it does not fit
template <class T>
T ParseInteger(std::string_view text);  // FormatError, OverflowError

// A number as people write it: sign before or after it or brackets for minus, a point, commas between
// digits, an exponent, white space around. "(1,234.5)" is -1234.5 and "1,5" is 15.
template <class T>
std::optional<T> TryParseFloat(std::string_view text);
template <class T>
T ParseFloat(std::string_view text);

bool ParseBool(std::string_view text);  // true or false in any letter case, white space around
std::optional<bool> TryParseBool(std::string_view text);

// The shortest text that reads back as the same number, with a point, in any language.
std::string ToText(float value);
std::string ToText(double value);

[[noreturn]] void ThrowNoFit(double value);

// Towards zero. A value that is no number or does not fit is an OverflowError.
template <class To = int32_t>
To Truncate(double value) {
    static_assert(std::is_integral_v<To>);
    // Both limits are exact in a double, whatever the width.
    constexpr double below =
        std::is_signed_v<To> ? -9223372036854775808.0 / (1ull << (64 - 8 * sizeof(To))) : 0.0;
    constexpr double above = std::is_signed_v<To> ? 9223372036854775808.0 / (1ull << (64 - 8 * sizeof(To)))
                                                  : 18446744073709551616.0 / (1ull << (64 - 8 * sizeof(To)));
    double whole = __builtin_trunc(value);
    if (!(whole >= below && whole < above)) ThrowNoFit(value);
    return static_cast<To>(whole);
}

// Sums of what data files tell: one that does not fit is an OverflowError.
inline int32_t Sum(int32_t a, int32_t b) {
    int32_t sum;
    if (__builtin_add_overflow(a, b, &sum)) ThrowNoFit(static_cast<double>(a) + b);
    return sum;
}

double RoundHalfEven(double value);  // 0.5 and 2.5 go to the even neighbour

template <class To = int32_t>
To RoundToInt(double value) {
    return Truncate<To>(RoundHalfEven(value));
}

}  // namespace engine
