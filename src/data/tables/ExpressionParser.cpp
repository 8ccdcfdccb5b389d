/*
 * Turns the text of a formula into a tree of value nodes and computes it. EvaluateExpression
 * clears the parser's state and starts Parse, which takes out brackets, cuts the text at its
 * loosest sign and calls itself on the pieces until numbers, names, functions or constants are
 * left. Each name becomes one Parameter, held both by the tree and by the expression's Parameters,
 * so Assign can set it by name and Value() can then walk the same tree again. Copies of an
 * expression share these parameters.
 */
#include "data/tables/ExpressionParser.h"

#include <cmath>
#include <numbers>

#include "core/common/Numbers.h"

namespace vyr {

namespace Formula {

namespace {

std::string Join(const Values& values, std::string_view between) {
    std::string text;
    for (const ValuePtr& value : values) {
        // The address tells the first entry; the pointers themselves could not, since one
        // parameter may stand in the list twice.
        if (&value != &values.front()) text += between;
        text += value->ToString();
    }
    return text;
}

}  // namespace

std::string Number::ToString() const { return ToText(m_Value); }
std::string Parameter::ToString() const { return Name + "[" + Number::ToString() + "]"; }

OperationSum::OperationSum(const Values& values) {
    for (const ValuePtr& value : values) {
        if (auto* sum = dynamic_cast<const OperationSum*>(value.get())) {
            // One level is enough, as the inner sum was flattened when it was built: a sum of "a +
            // b" and c holds a, b and c.
            m_Values.insert(m_Values.end(), sum->m_Values.begin(), sum->m_Values.end());
        } else {
            m_Values.push_back(value);
        }
    }
}
double OperationSum::Value() const {
    double sum = 0;
    for (const ValuePtr& value : m_Values) sum += value->Value();
    return sum;
}
std::string OperationSum::ToString() const { return "( " + Join(m_Values, " + ") + " )"; }

double OperationProduct::Value() const {
    // ParseQuotient skips empty parts, so "/" alone parses into such a product and fails only
    // here.
    if (m_Values.empty()) throw Error("a product of nothing has no value");
    double product = m_Values[0]->Value();
    for (size_t i = 1; i < m_Values.size(); i++) product *= m_Values[i]->Value();
    return product;
}
std::string OperationProduct::ToString() const { return "( " + Join(m_Values, " * ") + " )"; }

double OperationPower::Value() const { return std::pow(m_Value->Value(), m_Power->Value()); }
std::string OperationPower::ToString() const {
    return "( " + m_Value->ToString() + "^" + m_Power->ToString() + " )";
}

std::string OperationNegate::ToString() const { return "( -" + m_Value->ToString() + " )"; }
std::string OperationReciprocal::ToString() const { return "( 1/" + m_Value->ToString() + " )"; }
std::string MultiParameterList::ToString() const { return Join(m_Values, ", "); }

double CustomFunction::Value() const {
    // Computed anew on each call, because parameters may have been set since the last one.
    std::vector<double> parameters;
    for (const ValuePtr& parameter : m_Params) parameters.push_back(parameter->Value());
    return m_Delegate(parameters);
}
std::string CustomFunction::ToString() const {
    return m_Params.empty() ? m_Name : m_Name + "( " + Join(m_Params, ", ") + " )";
}

}  // namespace Formula

using namespace Formula;

namespace {

// Parse calls itself for each level, so this limit keeps a deeply nested formula from using up the
// stack.
constexpr int32_t MaxDepth = 200;  // of nested brackets and powers

Array<double> ValuesOf(const Values& list) {
    Array<double> values(Present);
    for (const ValuePtr& value : list) values.push_back(value->Value());
    return values;
}

bool Holds(std::string_view text, char c) { return text.find(c) != std::string_view::npos; }

// Empty parts are kept: "a,,b" gives three and an empty text one. The callers decide whether an
// empty part is skipped or an error. The parts are views into the text, which has to outlive them.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (size_t end; (end = text.find(separator)) != std::string_view::npos; text.remove_prefix(end + 1)) {
        parts.push_back(text.substr(0, end));
    }
    parts.push_back(text);
    return parts;
}

// A single value needs no sum around it, so "+5" becomes the plain number 5.
ValuePtr SumOf(const Values& values) {
    return values.size() == 1 ? values[0] : std::make_shared<OperationSum>(values);
}

}  // namespace

// Each call builds a parser of its own, with the built-in functions and constants only.
Expression Expression::Parse(std::string_view formula) {
    return ExpressionParser().EvaluateExpression(formula);
}

Array<double> Expression::MultiValue() const {
    auto* list = dynamic_cast<const MultiParameterList*>(ExpressionTree.get());
    return list ? ValuesOf(list->Parameters()) : Array<double>();
}

// Names that the formula does not hold are passed over, and parameters not named here keep their
// earlier value. The method can be const because the values lie in the shared nodes, not in the
// expression itself.
void Expression::Assign(std::span<const double> values, std::span<const std::string> parameters) const {
    for (size_t i = 0; i < std::min(values.size(), parameters.size()); i++) {
        if (const auto* parameter = Parameters.Find(parameters[i])) (*parameter)->SetValue(values[i]);
    }
}
double Expression::Invoke(std::span<const double> values, std::span<const std::string> parameters) const {
    Assign(values, parameters);
    return Value();
}
Array<double> Expression::InvokeMultiResult(std::span<const double> values,
                                            std::span<const std::string> parameters) const {
    Assign(values, parameters);
    return MultiValue();
}
std::function<double(std::span<const double>)> Expression::ToDelegate(std::vector<std::string> names) const {
    // The copy keeps the tree alive after this expression is gone, yet its parameters are the same
    // objects. Values set through one delegate are therefore seen by the expression and by its
    // other delegates.
    return [expression = *this, names = std::move(names)](std::span<const double> values) {
        return expression.Invoke(values, names);
    };
}
std::function<Array<double>(std::span<const double>)> Expression::ToMultiResultDelegate(
    std::vector<std::string> names) const {
    return [expression = *this, names = std::move(names)](std::span<const double> values) {
        return expression.InvokeMultiResult(values, names);
    };
}

ExpressionParser::ExpressionParser() {
    AddConst("PI", [] { return std::numbers::pi; });
    AddConst("e", [] { return std::numbers::e; });

    // A missing argument counts as 0.
    auto addFunc = [this](const char* name, double (*function)(double)) {
        AddFunc(name, [function](std::span<const double> p) { return function(p.empty() ? 0 : p[0]); });
    };
    auto addFunc2 = [this](const char* name, double (*function)(double, double)) {
        AddFunc(name, [function](std::span<const double> p) {
            return function(p.empty() ? 0 : p[0], p.size() < 2 ? 0 : p[1]);
        });
    };
    addFunc("sqrt", [](double a) { return std::sqrt(a); });
    addFunc("abs", [](double a) { return std::abs(a); });
    addFunc("ln", [](double a) { return std::log(a); });
    addFunc("floor", [](double a) { return std::floor(a); });
    addFunc("ceiling", [](double a) { return std::ceil(a); });
    addFunc("round", RoundHalfEven);
    addFunc("sin", [](double a) { return std::sin(a); });
    addFunc("cos", [](double a) { return std::cos(a); });
    addFunc("tan", [](double a) { return std::tan(a); });
    addFunc("asin", [](double a) { return std::asin(a); });
    addFunc("acos", [](double a) { return std::acos(a); });
    addFunc("atan", [](double a) { return std::atan(a); });
    addFunc2("atan2", [](double y, double x) { return std::atan2(y, x); });
    addFunc2("min", [](double a, double b) { return std::min(a, b); });
    addFunc2("max", [](double a, double b) { return std::max(a, b); });
    // Drawn again at each computation, so one tree can give different results. With r = 0.5,
    // "rnd(2, 5)" is 2 + 0.5 * 3 = 3.5 and "rnd(4)" is 2.
    AddFunc("rnd", [](std::span<const double> p) {
        double r = SharedRandom().NextDouble();
        if (p.size() == 2) return p[0] + r * (p[1] - p[0]);
        return p.size() == 1 ? r * p[0] : r;
    });
}

Expression ExpressionParser::EvaluateExpression(std::string_view formula) {
    m_BracketHeap.clear();
    m_Context = Expression();
    // An exception leaves Parse without counting down, so the depth must be reset here before the
    // parser is used again.
    _depth = 0;
    // The context has to be fresh before this call, since ParseParameter adds the names to it
    // while the tree grows.
    m_Context.ExpressionTree = Parse(formula);
    return std::move(m_Context);
}

ValuePtr ExpressionParser::Parse(std::string_view formula) {
    if (_depth == MaxDepth) throw ParseException("The formula is nested too deeply");
    _depth++;
    // Must come before the search for signs, or those inside brackets would be cut as well. "2 *
    // (3 + 4)" becomes "2 * &0;" with "3 + 4" on the heap: a product of 2 and a sum, 14.
    std::string text = TakeOutBrackets(Trim(formula));
    ValuePtr value;
    // The loosest sign is tried first, as the cut made first ends up at the top of the tree and is
    // computed last. "8 - 2 + 1" is cut at + into "8 - 2" and "1", which gives 7.
    if (Holds(text, ',')) {
        value = std::make_shared<MultiParameterList>(ParseParts(text, ','));
    } else if (Holds(text, '+')) {
        value = SumOf(ParseParts(text, '+'));
    } else if (Holds(text, '-')) {
        value = ParseDifference(text);
    } else if (Holds(text, '*')) {
        value = ParseProduct(text);
    } else if (Holds(text, '/')) {
        value = ParseQuotient(text);
    } else if (size_t power = text.find('^'); power != std::string::npos) {
        // Cut at the first ^ only, so powers group from the right: "2^3^2" is 2^9 = 512.
        ValuePtr base = Parse(text.substr(0, power));
        value = std::make_shared<OperationPower>(base, Parse(text.substr(power + 1)));
    } else if (!(value = ParseFunction(text)) && !(value = ParseConstant(text))) {
        value = ParseBracketToken(text);
    }
    _depth--;
    return value;
}

// What stands in brackets goes to the heap; "&3;" stands for its third entry.
std::string ExpressionParser::TakeOutBrackets(std::string_view formula) {
    std::string text;
    while (true) {
        size_t open = formula.find('(');
        // Without a further bracket, open is npos and this takes all the rest.
        text += formula.substr(0, open);
        if (open == std::string_view::npos) return text;
        size_t close = open + 1;
        // Counts nested brackets to find the partner of the first. From "(1 + (2)) * 3" the heap
        // gets "1 + (2)", whose inner pair is taken out when that entry is parsed.
        for (int32_t level = 1; close < formula.size(); close++) {
            if (formula[close] == '(') level++;
            if (formula[close] == ')' && --level == 0) break;
        }
        // Empty brackets end here as well, so "rnd()" is an error.
        if (close >= formula.size() || close == open + 1) throw ParseException("Bracket not closed!");
        // The size before the entry is added is the index it will get, so the token has to be
        // written first.
        text += "&" + std::to_string(m_BracketHeap.size()) + ";";
        m_BracketHeap.emplace_back(formula.substr(open + 1, close - open - 1));
        formula.remove_prefix(close + 1);
    }
}

Values ExpressionParser::ParseParts(std::string_view formula, char separator) {
    Values values;
    for (std::string_view part : Split(formula, separator)) {
        // Skipping empty parts is what allows a leading plus.
        if (!Trim(part).empty()) values.push_back(Parse(part));
    }
    return values;
}

ValuePtr ExpressionParser::ParseDifference(std::string_view formula) {
    Values values;
    std::vector<std::string_view> parts = Split(formula, '-');
    for (size_t i = 0; i < parts.size(); i++) {
        if (Trim(parts[i]).empty()) continue;
        ValuePtr value = Parse(parts[i]);
        // The position decides, not the number of values so far: in "-5" part 0 is empty and
        // skipped, and 5, as part 1, is negated.
        values.push_back(i == 0 ? value : std::make_shared<OperationNegate>(value));
    }
    return SumOf(values);
}

ValuePtr ExpressionParser::ParseProduct(std::string_view formula) {
    Values values;
    // Empty parts are not skipped here, so "2 *" ends in a ParseException.
    for (std::string_view part : Split(formula, '*')) values.push_back(Parse(part));
    return std::make_shared<OperationProduct>(std::move(values));
}

ValuePtr ExpressionParser::ParseQuotient(std::string_view formula) {
    Values values;
    std::vector<std::string_view> parts = Split(formula, '/');
    for (size_t i = 0; i < parts.size(); i++) {
        if (Trim(parts[i]).empty()) continue;
        ValuePtr value = Parse(parts[i]);
        // Everything after the first sign divides: "8 / 4 / 2" is 8 * 1/4 * 1/2 = 1.
        values.push_back(i == 0 ? value : std::make_shared<OperationReciprocal>(value));
    }
    return std::make_shared<OperationProduct>(std::move(values));
}

ValuePtr ExpressionParser::ParseFunction(std::string_view formula) {
    const std::pair<const std::string, Function>* found = nullptr;
    for (const auto& entry : m_Funcs) {
        // The longest name wins, or "atan2" would be read as "atan" followed by 2.
        if (formula.starts_with(entry.first) && (!found || entry.first.size() > found->first.size()))
            found = &entry;
    }
    if (!found) return nullptr;
    // Usually a bracket token, whose entry may be a list: "max(3, x)" arrives as "max&0;" and the
    // list's values become the arguments. Any other value is the one argument, so "sqrt 4" works
    // without brackets.
    ValuePtr inner = Parse(formula.substr(found->first.size()));
    auto* list = dynamic_cast<const MultiParameterList*>(inner.get());
    return std::make_shared<CustomFunction>(found->first, found->second,
                                            list ? list->Parameters() : Values{inner});
}

ValuePtr ExpressionParser::ParseConstant(std::string_view formula) {
    for (const auto& [name, constant] : m_Consts) {
        if (!formula.starts_with(name)) continue;
        // A constant is a function without parameters, which is why it prints as its name alone.
        return std::make_shared<CustomFunction>(
            name, [constant](std::span<const double>) { return constant(); }, Values());
    }
    return nullptr;
}

ValuePtr ExpressionParser::ParseBracketToken(std::string_view formula) {
    size_t start = formula.find('&');
    size_t end = formula.find(';');
    // The shortest token, "&0;", has its semicolon at position 2, so an earlier one cannot end a
    // token.
    if (start == std::string_view::npos || end == std::string_view::npos || end < 2)
        return ParseParameter(formula);
    std::optional<uint32_t> index;
    if (start < end) index = TryParseInteger<uint32_t>(formula.substr(start + 1, end - start - 1));
    if (!index || *index >= m_BracketHeap.size()) throw ParseException("Can't parse substitude token");
    // The text is moved out before it is parsed, because Parse may add entries to the heap and so
    // move the strings that a view would point to.
    return Parse(std::exchange(m_BracketHeap[*index], {}));  // each is used once, so none can hold itself
}

ValuePtr ExpressionParser::ParseParameter(std::string_view formula) {
    if (std::optional<double> number = TryParseFloat<double>(formula))
        return std::make_shared<Number>(*number);
    if (!IsIdentifier(formula)) throw ParseException("Reached unexpected end within the parsing tree");
    // A name met again gets the node it already has, so in "x * x" one SetValue changes both
    // places. A new entry begins as an empty pointer and is filled below.
    std::shared_ptr<Parameter>& parameter = m_Context.Parameters.GetOrAdd(std::string(formula));
    if (!parameter) parameter = std::make_shared<Parameter>(std::string(formula));
    return parameter;
}

bool ExpressionParser::IsIdentifier(std::string_view text) const {
    if (text.empty() || Holds(text, ' ') || m_Consts.Contains(text) || m_Funcs.Contains(text)) return false;
    // Only the beginning is checked, so digits may follow. The cast is needed because isalpha must
    // not be given a negative char, and "§" is compared as a string since it takes more than one
    // byte in UTF-8.
    return std::isalpha(static_cast<unsigned char>(text[0])) || text[0] == '$' || text.starts_with("§");
}

}  // namespace vyr
