#pragma once

#include <memory>
#include <string>

#include "client/ui/core/ActionParams.h"

namespace Tallow {

enum class ExpressionResultType { Unknown, String, Number, Bool };

// The value of an expression. It can be read as any type, but what +, == and != do depends on ResultType().
class ExpressionResult {
  public:
    static ExpressionResult Bool(bool value);
    static ExpressionResult Number(float value);  // counts as true only if it is exactly 1
    static ExpressionResult String(std::string value);
    static ExpressionResult Of(const ActionParam& value);
    // Reads a constant of an expression, such as 5, gold or true. Only the word "true" counts as true. The
    // constant 1 counts as false, unlike Number(1).
    static ExpressionResult Constant(std::string_view text, bool forceString);

    ExpressionResultType ResultType() const { return _type; }
    std::string AsString() const;
    float AsNumber() const { return _number; }
    bool AsBool() const { return _truth; }

  private:
    ExpressionResultType _type = ExpressionResultType::Unknown;
    std::string _text;  // empty for a calculated number or bool
    float _number = 0;
    bool _truth = false;
};

// Supplies the parameters [0], [1] and so on. A missing parameter is the number 0.
class IExpressionContext {
  public:
    virtual ExpressionResult GetIndexedParameter(int index) const = 0;
};

class ExpressionContext final : public IExpressionContext {
  public:
    explicit ExpressionContext(std::vector<ActionParam> parameters = {})
        : _parameters(std::move(parameters)) {}
    ExpressionResult GetIndexedParameter(int index) const override;

  private:
    std::vector<ActionParam> _parameters;
};

// A parsed expression. It never changes, so binders share it.
class IExpression {
  public:
    virtual ~IExpression() = default;
    virtual ExpressionResult Evaluate(const IExpressionContext& context) const = 0;
};
using ExpressionRef = std::shared_ptr<const IExpression>;

// Functions that create the nodes of an expression.
namespace Expressions {

ExpressionRef ExpressionConstant(std::string_view text, bool forceString);
ExpressionRef ExpressionParameter(int index);
ExpressionRef NumericNegationOperator(ExpressionRef operand);

using BinaryOperator = ExpressionRef(ExpressionRef left, ExpressionRef right);
BinaryOperator AdditionOperator, SubtractionOperator, MultiplicationOperator, DivisionOperator,
    ExponentOperator;
BinaryOperator BooleanAndOperator, BooleanOrOperator, BooleanEqualOperator, BooleanNotEqualOperator;
BinaryOperator BooleanGreaterThanOperator, BooleanGreaterThanOrEqualOperator;
BinaryOperator BooleanLessThanOperator, BooleanLessThanOrEqualOperator;
BinaryOperator ConcatenationOperator;
// "c ? a : b" is parsed as c ? (a : b), with two binary operators. Without the other one, each returns its
// right operand: "c ? a" is a, and "a : b" is b.
BinaryOperator ConditionalQuestionOperator, ConditionalColonOperator;

}  // namespace Expressions

}  // namespace Tallow
