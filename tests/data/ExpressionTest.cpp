/*
 * Checks how formulas are parsed and computed, from one-shot evaluation up to formulas embedded in
 * running text. Tables of cases pair an input with its expected outcome. An expression and the
 * delegate made from it share their parameter values, so the order of calls matters there.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "data/tables/QzStringParser.h"

namespace vyr {
namespace {

// Operators of equal rank go left to right, so 8 - 2 + 1 is 7 and not 5, while powers go right to
// left: 2^3^2 is 2^9 = 512, not 8^2 = 64. Halves round to the even neighbour, and a list yields
// its first value.
TEST(ExpressionParser, Computes) {
    struct {
        const char* Formula;
        double Value;
    } cases[] = {
        {"8 - 2 + 1", 7},
        {"8 / 2 * 2", 8},
        {"8 / 2 / 2", 2},
        {"7 - 2 - 1", 4},
        {"2 - -3", -1},
        {"2^3^2", 512},
        {"-5", -5},
        {"-(2+3)", -5},
        {"(1+2)*(3+(4-1))", 18},
        {"2(3)", 3},
        {"1e3 + .5", 1000.5},
        {"round(2.5)", 2},
        {"round(3.5)", 4},
        {"max(1,2)", 2},
        {"min(4, 3)", 3},
        {"atan2(1,1)*4", M_PI},
        {"PI2", M_PI},
        {"e", M_E},
        {"sqrt(16)+abs(-2)", 6},
        {"floor(1.7)+ceiling(1.2)", 3},
        {"max(5)", 5},
        {"1,2,3", 1},
        {"+", 0},
    };
    for (auto [formula, value] : cases) EXPECT_NEAR(ExpressionParser::Eval(formula), value, 1e-12) << formula;
    // Infinity is tested apart because the difference of two infinities is NaN, which EXPECT_NEAR
    // rejects.
    EXPECT_TRUE(std::isinf(ExpressionParser::Eval("1/0")));
    double drawn = ExpressionParser::Eval("rnd(3,4)");
    EXPECT_TRUE(drawn >= 3 && drawn < 4);
}

TEST(ExpressionParser, RefusesWhatIsNoFormula) {
    // Nesting that is too deep has to end in a ParseException, even when the brackets are balanced
    // as in the last case.
    std::string deep(100000, '(');
    for (const std::string& formula :
         {std::string(), std::string("2*-3"), std::string("()"), std::string("(1"), std::string("&5;"),
          std::string("(&0;)"), std::string("(&0;+&0;)"), std::string("1 x"), deep,
          std::string(1000, '(') + "1" + std::string(1000, ')')}) {
        EXPECT_THROW(ExpressionParser::Eval(formula), ParseException) << formula.substr(0, 20);
    }
    EXPECT_THROW(ExpressionParser::Eval("/"), Error);
}

TEST(Expression, TakesItsParametersByName) {
    Expression expression = Expression::Parse("width * height + width");
    // Values are matched to these names by position: height 2 and width 10 give 10 * 2 + 10 = 30,
    // and depth goes unused. The later call with one value replaces height alone.
    auto area = expression.ToDelegate({"height", "width", "depth"});
    EXPECT_EQ(area(std::array{2.0, 10.0, 5.0}), 30);
    EXPECT_EQ(area(std::array{3.0}), 40);  // the width is still there
    EXPECT_EQ(expression.ToString(), "( ( width[10] * height[3] ) + width[10] )");
    EXPECT_TRUE(expression.MultiValue().IsNull());
    EXPECT_EQ(Expression::Parse("x, 2*x").InvokeMultiResult(std::array{4.0}, std::array<std::string, 1>{"x"}),
              (Array<double>{4, 8}));

    ExpressionParser parser;
    parser.AddFunc("twice", [](std::span<const double> p) { return 2 * p[0]; });
    // A constant added under a known name takes its place, so twice(PI) is 2 * 3.
    parser.AddConst("PI", [] { return 3.0; });
    EXPECT_EQ(parser.Evaluate("twice(PI)"), 6);
    parser.RemoveFunc("twice");
    EXPECT_THROW(parser.Evaluate("twice 1"), ParseException);
}

TEST(QzStringParser, ComputesTheFormulasInATextAndLeavesTheRest) {
    QzStringParser parser("\\$", "\\$");
    struct {
        const char* Text;
        const char* Result;
    } cases[] = {
        {"Power $1.0*10$ and $2.5+1$", "Power 10 and 3.5"},
        {"$ 50 $%", "50%"},
        {"$5 gold$", "$5 gold$"},
        {"5$ 10$", "510"},
        {"$(1+2)*3$", "9"},
        {"$$1$", "$1"},
        {"$0.1+0.2$", "0.3"},
        {"no formula", "no formula"},
        {"costs 5$", "costs 5$"},
        {"$x$2*3$", "$x6"},
    };
    // A $ that closes no formula can open the next one: in $x$2*3$ the text $x stays and 2*3
    // becomes 6.
    for (auto [text, result] : cases) EXPECT_EQ(parser.FindExpressionAndCalculateText(text), result);
    // The second formula is not added, which would give 16.
    EXPECT_EQ(parser.CalculateValue("up to $2*7.5$ and $1$"), 15);
    EXPECT_EQ(parser.CalculateValue("nothing"), 0);

    EXPECT_EQ(QzStringParser::GetIntArray("1,0,2", true), (Array<int32_t>{1, 0, 2}));
    EXPECT_EQ(QzStringParser::GetIntArray("1, x,0", true), (Array<int32_t>{1, 0}));
    EXPECT_EQ(QzStringParser::GetIntArray("1,0", false), (Array<int32_t>{1, 0}));
    // A hundred commas separate 101 fields, and empty ones count; one more field is refused.
    EXPECT_EQ(QzStringParser::GetIntArray(std::string(100, ','), false).size(), 101u);
    EXPECT_THROW(QzStringParser::GetIntArray(std::string(101, ','), false), Error);
}

}  // namespace
}  // namespace vyr
