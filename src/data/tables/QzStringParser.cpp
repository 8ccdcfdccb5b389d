/*
 * Finds formulas between delimiters in a text and replaces them with their values, or returns the
 * first value as a number. FindExpression sets the bounds, Inside cuts off the delimiters, and the
 * shared _parser evaluates what is left. GetIntArray stands apart and reads lists of numbers.
 */
#include "data/tables/QzStringParser.h"

#include <charconv>

#include "core/common/CommonDataTypeExtension.h"
#include "core/common/Numbers.h"

namespace vyr {

namespace {

std::string WithoutBackslashes(std::string_view pattern) {
    std::string text(pattern);
    std::erase(text, '\\');
    return text;
}

// Fifteen digits, so that 0.1 + 0.2 is 0.3.
std::string NumberText(double value) {
    // The standard library would write "inf" here.
    if (std::isinf(value)) return value > 0 ? "∞" : "-∞";
    char buffer[32];
    // Adding 0 turns a negative zero into a plain one, so that no "-0" is shown.
    return std::string(
        buffer, std::to_chars(buffer, buffer + sizeof buffer, value + 0, std::chars_format::general, 15).ptr);
}

}  // namespace

QzStringParser::QzStringParser(std::string_view startPattern, std::string_view endPattern)
    : _startPattern(WithoutBackslashes(startPattern)), _endPattern(WithoutBackslashes(endPattern)) {}

// The first formula from there on, with its delimiters.
bool QzStringParser::FindExpression(std::string_view text, size_t from, size_t& start, size_t& end) const {
    // After a failed try the search goes on one character later, so a closing delimiter can still
    // open a formula: in "$a$2*3$" the first $ fails on the a, and the second one begins 2*3.
    for (start = text.find(_startPattern, from); start != std::string_view::npos;
         start = text.find(_startPattern, start + 1)) {
        size_t first = start + _startPattern.size();
        // The end delimiter must begin with a character outside this set, or the scan would run
        // past it. The min turns npos into the length of the text, which substr accepts.
        end = std::min(text.find_first_not_of("-0123456789 \t\n\v\f\r+*/().", first), text.size());
        if (end == first || !text.substr(end).starts_with(_endPattern)) continue;
        end += _endPattern.size();
        return true;
    }
    return false;
}

std::string_view QzStringParser::Inside(std::string_view text, size_t start, size_t end) const {
    return text.substr(start + _startPattern.size(), end - start - _startPattern.size() - _endPattern.size());
}

std::string QzStringParser::FindExpressionAndCalculateText(std::string_view text) {
    std::string out;
    size_t at = 0;
    // Going on from end keeps a closing delimiter from opening the next formula. In "Power
    // +$2.0*10$" start is 7 and end is 15.
    for (size_t start, end; FindExpression(text, at, start, end); at = end) {
        out += text.substr(at, start - at);
        out += CalculateText(Inside(text, start, end));
    }
    return out += text.substr(at);
}

std::string QzStringParser::CalculateText(std::string_view formula) {
    return NumberText(_parser.Evaluate(formula));
}

float QzStringParser::CalculateValue(std::string_view text) {
    size_t start, end;
    return FindExpression(text, 0, start, end)
               ? static_cast<float>(_parser.Evaluate(Inside(text, start, end)))
               : 0;
}

// Empty text still makes one entry, a 0, which ignoreZero removes. Only one zero goes: "5,0,0"
// becomes 5 and 0.
Array<int32_t> QzStringParser::GetIntArray(std::string_view text, bool ignoreZero) {
    if (std::count(text.begin(), text.end(), ',') > 100) throw Error("array is too long..");
    Array<int32_t> numbers(Present);
    while (true) {
        size_t comma = text.find(',');
        numbers.push_back(CommonDataTypeExtension::ToInt(text.substr(0, comma)));
        if (comma == std::string_view::npos) break;
        text.remove_prefix(comma + 1);
    }
    if (ignoreZero && numbers.back() == 0) numbers.pop_back();
    return numbers;
}

}  // namespace vyr
