// Texts with places for values: FormatText("{0} of {1:n0}", name, gold).
//
// A number in braces stands for the value of that number, counted from 0. After a colon may follow how a
// number is written: "n0" with groups and so many decimals, "d2" with at least so many digits, or a pattern
// of 0 (a digit), # (a digit if needed), the point, the comma (groups) and % (times 100). A doubled brace is
// one brace. What names no value stays in the text, so that texts from a file can do no harm.
#pragma once
#include <array>
#include <concepts>
#include <span>
#include <string>
#include <string_view>

#include "core/common/Enum.h"
#include "core/common/Text.h"

namespace engine {

class FormatArgument {
  public:
    FormatArgument(const char* text) : _text(text) {}
    FormatArgument(std::string_view text) : _text(text) {}
    FormatArgument(std::string text) : _text(std::move(text)) {}
    FormatArgument(const Text& text) : _text(text.OrEmpty()) {}
    FormatArgument(bool value) = delete;
    template <std::integral T>
    FormatArgument(T value) : _text(std::to_string(value)), _isNumber(true) {}
    FormatArgument(float value);
    FormatArgument(double value);
    template <NamedEnum E>
    FormatArgument(E value) : _text(EnumName(value)) {}

    const std::string& ToString() const { return _text; }
    std::string ToString(std::string_view form) const;

  private:
    std::string _text;  // of a number all its digits, without an exponent
    bool _isNumber = false;
};

std::string FormatText(std::string_view pattern, std::span<const FormatArgument> arguments);

template <class... Args>
    requires(std::convertible_to<const Args&, FormatArgument> && ...)
std::string FormatText(std::string_view pattern, const Args&... args) {
    std::array<FormatArgument, sizeof...(Args)> arguments{FormatArgument(args)...};
    return FormatText(pattern, std::span<const FormatArgument>(arguments));
}

}  // namespace engine
