#pragma once

#include <memory>
#include <string>

#include "client/ui/core/ActionParams.h"

namespace Tallow {

enum class ExpressionResultType { Unknown, String, Number, Bool };

// A value of an expression. It can be read as any kind; operators go by the kind that it has.
class ExpressionResult {
  public:
    static ExpressionResult Bool(bool value);
    static ExpressionResult Number(float value);  // true only if it is exactly 1
    static ExpressionResult String(std::string value);
    static ExpressionResult Of(const ActionParam& value);
    // As it is written in an expression. It is true only if it reads "true": the constant 1 is false.
    static ExpressionResult Constant(std::string_view text, bool forceString);

    ExpressionResultType ResultType() const { return _type; }
    std::string AsString() const;
    float AsNumber() const { return _number; }
    bool AsBool() const { return _truth; }

  private:
    ExpressionResultType _type = ExpressionResultType::Unknown;
    std::string _text;  // empty for a number or a truth value that was worked out
    float _number = 0;
    bool _truth = false;
};

// Where the parameters [0], [1] and so on come from. One that is not there is the number 0.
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

// The nodes that trees are made of.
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
// "c ? a : b" is a question whose right side is a colon. Each of them alone gives its right side.
BinaryOperator ConditionalQuestionOperator, ConditionalColonOperator;

}  // namespace Expressions

}  // namespace Tallow
