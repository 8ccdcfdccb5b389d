// Texts with formulas in them: "Power +$2.0*10$" reads "Power +20".
//
// Between the delimiters may stand digits, blanks, + - * / ( ) and points. Where anything else stands there
// it is no formula, and the text stays as it is.
#pragma once
#include "data/tables/ExpressionParser.h"

namespace vyr {

class QzStringParser {
  public:
    // The delimiters may be written as in a pattern: "\\$" is a dollar sign.
    QzStringParser(std::string_view startPattern, std::string_view endPattern);

    // Every formula gives way to its value
    std::string FindExpressionAndCalculateText(std::string_view text);
    std::string CalculateText(std::string_view formula);  // of a formula without delimiters
    float CalculateValue(std::string_view text);          // of the first formula in it; 0 without one

    // Whole numbers between commas, 0 for what is none. With ignoreZero a 0 at the end is dropped.
    static Array<int32_t> GetIntArray(std::string_view text, bool ignoreZero);

  private:
    bool FindExpression(std::string_view text, size_t from, size_t& start, size_t& end) const;
    std::string_view Inside(std::string_view text, size_t start, size_t end) const;

    ExpressionParser _parser;
    std::string _startPattern, _endPattern;
};

}  // namespace vyr
