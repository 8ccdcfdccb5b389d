/*
 * Fills the places in a pattern with values, and writes numbers in the form that a place asks for.
 * Each FormatArgument turns its value into text when it is made; FormatText then walks the pattern
 * once, copies what is plain and asks the argument for the rest. For a number, ReadForm turns the
 * form into a NumberForm and WriteNumber applies it. Percent, rounding and groups all work on the
 * decimal digits as text, so no floating-point error comes in there.
 */
#include "core/common/FormatText.h"

#include <charconv>

#include "core/common/Numbers.h"

namespace engine {

namespace {

template <class T>
std::string AllDigits(T value) {
    char buffer[512];  // the longest double has 309 digits before the point, or 324 after it
    return std::string(buffer,
                       std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed).ptr);
}


// With the defaults there are no decimals, and a value that rounds to 0 has no digit at all.
// Before and After point into the form's text, which must outlive this.
struct NumberForm {
    size_t MinWhole = 0;
    size_t MinDecimals = 0;
    size_t MaxDecimals = 0;
    bool HasGroups = false;
    bool IsPercent = false;
    std::string_view Before, After;  // what stands around the digits
};

// "n2" and "d4"; a pattern is anything else.
bool ReadStandardForm(std::string_view form, NumberForm& result) {
    // The form must not be empty; ToString sees to that. Wherever this returns false the result is
    // still untouched, so ReadForm can go on filling it.
    char kind = static_cast<char>(std::tolower(form[0]));
    if (kind != 'n' && kind != 'd') return false;
    // A bare "n" means two decimals, a bare "d" one digit.
    std::optional<uint8_t> count =
        form.size() == 1 ? (kind == 'n' ? 2 : 1) : TryParseInteger<uint8_t>(form.substr(1));
    if (!count) return false;
    if (kind == 'd') {
        result.MinWhole = *count;
    } else {
        result.HasGroups = true;
        result.MinWhole = 1;
        result.MinDecimals = result.MaxDecimals = *count;
    }
    return true;
}

// "$#,##0.00" gives "$" before the digits, groups, at least one whole digit and exactly two
// decimals.
NumberForm ReadForm(std::string_view form) {
    NumberForm result;
    if (ReadStandardForm(form, result)) return result;
    // The percent sign also stays in Before or After, and so is written too.
    result.IsPercent = form.find('%') != std::string_view::npos;
    size_t first = form.find_first_of("0#.");
    if (first == std::string_view::npos) first = form.size();
    size_t last = first;
    bool isAfterPoint = false;
    // In the whole part the first 0 counts and so does each place behind it: "#0#" asks for at
    // least two digits.
    for (; last < form.size() && std::string_view("0#.,").find(form[last]) != std::string_view::npos;
         last++) {
        char c = form[last];
        if (c == '.')
            isAfterPoint = true;
        else if (c == ',')
            result.HasGroups = true;
        else if (isAfterPoint) {
            result.MaxDecimals++;
            // A 0 makes the places before it needed as well: ".#0" asks for two decimals.
            if (c == '0') result.MinDecimals = result.MaxDecimals;
        } else if (c == '0' || result.MinWhole > 0)
            result.MinWhole++;
    }
    result.Before = form.substr(0, first);
    result.After = form.substr(last);
    return result;
}

// Half of the last digit goes away from zero.
void RoundDecimals(std::string& whole, std::string& decimals, size_t count) {
    if (decimals.size() <= count) return;
    // The first digit cut off decides alone, as the digits are decimal already.
    bool isUp = decimals[count] >= '5';
    decimals.resize(count);
    // The carry runs from the last kept decimal into the whole part for as long as it meets a 9.
    // For 9.996 and two decimals, "99" becomes "00", "9" becomes "0", and the 1 left over goes in
    // front: 10.00.
    for (std::string* part : {&decimals, &whole}) {
        for (size_t i = part->size(); isUp && i-- > 0;) {
            isUp = (*part)[i] == '9';
            (*part)[i] = isUp ? '0' : static_cast<char>((*part)[i] + 1);
        }
    }
    if (isUp) whole.insert(0, 1, '1');
}

std::string WriteNumber(std::string_view digits, const NumberForm& form) {
    bool isMinus = digits.starts_with('-');
    if (isMinus) digits.remove_prefix(1);
    size_t point = std::min(digits.find('.'), digits.size());
    std::string whole(digits.substr(0, point));
    std::string decimals(digits.substr(std::min(point + 1, digits.size())));
    // Times 100 moves two digits across the point: 0.125 becomes "012" and "5". This comes before
    // rounding, so that the decimals shown are the ones rounded.
    if (form.IsPercent) {
        decimals.resize(std::max<size_t>(decimals.size(), 2), '0');
        whole += decimals.substr(0, 2);
        decimals.erase(0, 2);
    }
    RoundDecimals(whole, decimals, form.MaxDecimals);
    // Even a single 0 goes; MinWhole puts it back where the form wants one.
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    while (decimals.size() > form.MinDecimals && decimals.back() == '0') decimals.pop_back();
    decimals.resize(std::max(decimals.size(), form.MinDecimals), '0');
    if (whole.size() < form.MinWhole) whole.insert(0, form.MinWhole - whole.size(), '0');
    // What was rounded to zero loses its sign: -0.004 as "n2" is "0.00".
    if ((whole + decimals).find_first_not_of('0') == std::string::npos) isMinus = false;
    if (form.HasGroups) {
        // From the right, so that the positions still to come do not shift: "1234567", "1234,567",
        // "1,234,567".
        for (size_t i = whole.size(); i > 3; i -= 3) whole.insert(i - 3, 1, ',');
    }

    std::string text = isMinus ? "-" : "";
    text += form.Before;
    text += whole;
    if (!decimals.empty()) text += '.' + decimals;
    return text += form.After;
}

// "{1:n0}" at the front of the text: how long it is, and the value that it stands for.
size_t ReadPlace(std::string_view text, size_t& index, std::string_view& form) {
    size_t end = text.find('}');
    // Returns 0 for what is no place, such as "{}", a name in braces or a closing brace at the
    // front.
    if (end == std::string_view::npos || end < 2 || !IsDigit(text[1])) return 0;
    std::string_view inside = text.substr(1, end - 1);
    size_t colon = std::min(inside.find(':'), inside.size());
    std::optional<uint16_t> number = TryParseInteger<uint16_t>(inside.substr(0, colon));
    if (!number) return 0;
    index = *number;
    form = inside.substr(std::min(colon + 1, inside.size()));
    return end + 1;
}

}  // namespace

// Adding 0 turns a negative zero into a plain one. Infinity and NaN are not marked as numbers, so
// a form leaves their text alone.
FormatArgument::FormatArgument(float value) : _text(AllDigits(value + 0)), _isNumber(std::isfinite(value)) {}
FormatArgument::FormatArgument(double value) : _text(AllDigits(value + 0)), _isNumber(std::isfinite(value)) {}

// A form of two words takes the first one for 1: "{0} {0:match|matches}". In the second one, # is the number:
// "{0:once|# times}".
std::string FormatArgument::ToString(std::string_view form) const {
    if (size_t bar = form.find('|'); bar != std::string_view::npos) {
        // The text is compared, so 1.0 counts as one too, while -1 takes the second word.
        if (_text == "1") return std::string(form.substr(0, bar));
        std::string many(form.substr(bar + 1));
        if (size_t number = many.find('#'); number != std::string::npos) many.replace(number, 1, _text);
        return many;
    }
    return _isNumber && !form.empty() ? WriteNumber(_text, ReadForm(form)) : _text;
}

std::string FormatText(std::string_view pattern, std::span<const FormatArgument> arguments) {
    std::string out;
    for (size_t at = 0; at < pattern.size();) {
        size_t brace = std::min(pattern.find_first_of("{}", at), pattern.size());
        out += pattern.substr(at, brace - at);
        at = brace;
        if (at == pattern.size()) break;

        size_t index = 0;
        std::string_view form;
        // Doubled braces are tried before places, so "{{0}}" gives "{0}". Values put in are not
        // searched again, and braces inside them stay.
        if (pattern.substr(at, 2) == "{{" || pattern.substr(at, 2) == "}}") {
            out += pattern[at];
            at += 2;
        } else if (size_t length = ReadPlace(pattern.substr(at), index, form);
                   length && index < arguments.size()) {
            out += arguments[index].ToString(form);
            at += length;
        } else {
            // Only the brace is copied; what follows it is then read as ordinary text.
            out += pattern[at++];
        }
    }
    return out;
}

}  // namespace engine
