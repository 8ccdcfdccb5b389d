// Formulas such as "max(3, x) * 2^0.5": parsed into a tree of values, which can be computed again and again.
//
// From loose to tight the signs bind as , + - * / ^ and then functions, constants, brackets and names. A
// formula is cut at every sign of the loosest kind that it holds, so a minus after another sign is not read
// as one of the number: "2 - -3" is -1 and "2 * -3" an error.
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/common/Collections.h"
#include "core/common/SeededRandom.h"

namespace vyr {
using namespace engine;

class ParseException : public Error {
    using Error::Error;
};

namespace Formula {

class IValue {
  public:
    virtual ~IValue() = default;
    virtual double Value() const = 0;
    virtual std::string ToString() const = 0;
};
using ValuePtr = std::shared_ptr<const IValue>;  // a parameter stands at several places of one tree
using Values = std::vector<ValuePtr>;

class Number : public IValue {
  public:
    explicit Number(double value) : m_Value(value) {}
    double Value() const override { return m_Value; }
    std::string ToString() const override;

  protected:
    double m_Value;
};

class Parameter : public Number {
  public:
    explicit Parameter(std::string name) : Number(0), Name(std::move(name)) {}
    const std::string Name;
    void SetValue(double value) { m_Value = value; }
    std::string ToString() const override;
};

class OperationSum : public IValue {
  public:
    explicit OperationSum(const Values& values);  // sums among them are taken apart
    double Value() const override;
    std::string ToString() const override;

  private:
    Values m_Values;
};

class OperationProduct : public IValue {
  public:
    explicit OperationProduct(Values values) : m_Values(std::move(values)) {}
    double Value() const override;  // of nothing: an error
    std::string ToString() const override;

  private:
    Values m_Values;
};

class OperationPower : public IValue {
  public:
    OperationPower(ValuePtr value, ValuePtr power) : m_Value(std::move(value)), m_Power(std::move(power)) {}
    double Value() const override;
    std::string ToString() const override;

  private:
    ValuePtr m_Value, m_Power;
};

class OperationNegate : public IValue {
  public:
    explicit OperationNegate(ValuePtr value) : m_Value(std::move(value)) {}
    double Value() const override { return -m_Value->Value(); }
    std::string ToString() const override;

  private:
    ValuePtr m_Value;
};

class OperationReciprocal : public IValue {
  public:
    explicit OperationReciprocal(ValuePtr value) : m_Value(std::move(value)) {}
    double Value() const override { return 1 / m_Value->Value(); }
    std::string ToString() const override;

  private:
    ValuePtr m_Value;
};

class MultiParameterList : public IValue {
  public:
    explicit MultiParameterList(Values values) : m_Values(std::move(values)) {}
    const Values& Parameters() const { return m_Values; }
    double Value() const override { return m_Values.empty() ? 0 : m_Values[0]->Value(); }  // the first one
    std::string ToString() const override;

  private:
    Values m_Values;
};

using Function = std::function<double(std::span<const double>)>;
using Constant = std::function<double()>;

class CustomFunction : public IValue {
  public:
    CustomFunction(std::string name, Function function, Values parameters)
        : m_Name(std::move(name)), m_Delegate(std::move(function)), m_Params(std::move(parameters)) {}
    double Value() const override;
    std::string ToString() const override;

  private:
    std::string m_Name;
    Function m_Delegate;
    Values m_Params;
};

}  // namespace Formula

// A parsed formula. Names in it are parameters, which are 0 until they are given a value.
class Expression {
  public:
    static Expression Parse(std::string_view formula);

    Dict<std::string, std::shared_ptr<Formula::Parameter>> Parameters;
    Formula::ValuePtr ExpressionTree;

    double Value() const { return ExpressionTree->Value(); }
    Array<double> MultiValue() const;  // none unless the formula is a list
    std::string ToString() const { return ExpressionTree->ToString(); }

    // Sets the parameters of these names, as far as there are both names and values, and computes.
    double Invoke(std::span<const double> values, std::span<const std::string> parameters) const;
    Array<double> InvokeMultiResult(std::span<const double> values,
                                    std::span<const std::string> parameters) const;
    std::function<double(std::span<const double>)> ToDelegate(std::vector<std::string> names) const;
    std::function<Array<double>(std::span<const double>)> ToMultiResultDelegate(
        std::vector<std::string> names) const;

  private:
    void Assign(std::span<const double> values, std::span<const std::string> parameters) const;
};

// Serves one formula at a time.
class ExpressionParser {
  public:
    ExpressionParser();

    Expression EvaluateExpression(std::string_view formula);  // ParseException
    double Evaluate(std::string_view formula) { return EvaluateExpression(formula).Value(); }
    static double Eval(std::string_view formula) { return ExpressionParser().Evaluate(formula); }

    void AddFunc(std::string name, Formula::Function function) {
        m_Funcs.Set(std::move(name), std::move(function));
    }
    void AddConst(std::string name, Formula::Constant function) {
        m_Consts.Set(std::move(name), std::move(function));
    }
    void RemoveFunc(std::string_view name) { m_Funcs.Remove(name); }
    void RemoveConst(std::string_view name) { m_Consts.Remove(name); }

  private:
    Formula::ValuePtr Parse(std::string_view formula);
    Formula::Values ParseParts(std::string_view formula, char separator);
    std::string TakeOutBrackets(std::string_view formula);
    Formula::ValuePtr ParseDifference(std::string_view formula);
    Formula::ValuePtr ParseProduct(std::string_view formula);
    Formula::ValuePtr ParseQuotient(std::string_view formula);
    Formula::ValuePtr ParseFunction(std::string_view formula);  // none when it begins with no function
    Formula::ValuePtr ParseConstant(std::string_view formula);  // likewise
    Formula::ValuePtr ParseBracketToken(std::string_view formula);
    Formula::ValuePtr ParseParameter(std::string_view formula);
    bool IsIdentifier(std::string_view text) const;

    std::vector<std::string> m_BracketHeap;  // what stood in brackets
    Dict<std::string, Formula::Constant> m_Consts;
    Dict<std::string, Formula::Function> m_Funcs;
    Expression m_Context;
    int32_t _depth = 0;
};

}  // namespace vyr
