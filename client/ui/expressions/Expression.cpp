#include "client/ui/expressions/Expression.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "client/ui/core/UINumbers.h"

namespace Tallow {

namespace {

using Result = ExpressionResult;
using Context = IExpressionContext;

bool ReadsAs(std::string_view text, std::string_view lowerCase) {
    return std::ranges::equal(text, lowerCase, [](char a, char b) { return (a | 0x20) == b; });
}

bool EitherIs(ExpressionResultType type, const Result& a, const Result& b) {
    return a.ResultType() == type || b.ResultType() == type;
}

Result Join(const Result& a, const Result& b) { return Result::String(a.AsString() + b.AsString()); }

Result Add(const Result& a, const Result& b) {
    if (EitherIs(ExpressionResultType::String, a, b) || !EitherIs(ExpressionResultType::Number, a, b))
        return Join(a, b);
    return Result::Number(a.AsNumber() + b.AsNumber());
}

bool AreEqual(const Result& a, const Result& b) {
    if (EitherIs(ExpressionResultType::Number, a, b))
        return a.AsNumber() == b.AsNumber() || (std::isnan(a.AsNumber()) && std::isnan(b.AsNumber()));
    if (EitherIs(ExpressionResultType::Bool, a, b)) return a.AsBool() == b.AsBool();
    return a.AsString() == b.AsString();
}

template <class Function>
ExpressionRef Node(Function evaluate) {
    struct FunctionNode final : IExpression {
        explicit FunctionNode(Function evaluate) : evaluate(std::move(evaluate)) {}
        Result Evaluate(const Context& context) const override { return evaluate(context); }
        Function evaluate;
    };
    return std::make_shared<FunctionNode>(std::move(evaluate));
}

// Creates a node for an operator that always evaluates both operands.
ExpressionRef OnValues(ExpressionRef left, ExpressionRef right,
                       Result (*combine)(const Result&, const Result&)) {
    return Node(
        [=](const Context& context) { return combine(left->Evaluate(context), right->Evaluate(context)); });
}

template <class Operation>
ExpressionRef OnNumbers(ExpressionRef left, ExpressionRef right) {
    return OnValues(left, right, [](const Result& a, const Result& b) {
        return Result::Of(Operation()(a.AsNumber(), b.AsNumber()));
    });
}

struct Power {
    float operator()(float base, float exponent) const { return std::pow(base, exponent); }
};

struct ColonNode final : IExpression {
    Result Evaluate(const Context& context) const override { return falseOption->Evaluate(context); }
    ExpressionRef trueOption, falseOption;
};

}  // namespace

Result ExpressionResult::Bool(bool value) {
    Result result = Number(value);
    result._type = ExpressionResultType::Bool;
    return result;
}

Result ExpressionResult::Number(float value) {
    Result result;
    result._type = ExpressionResultType::Number;
    result._number = value;
    result._truth = value == 1;
    return result;
}

Result ExpressionResult::String(std::string value) {
    Result result = Constant(value, false);
    if (result._type == ExpressionResultType::Bool) result._number = 0;  // as a number, the text "true" is 0
    result._type = ExpressionResultType::String;
    return result;
}

Result ExpressionResult::Of(const ActionParam& value) {
    if (auto* truth = std::get_if<bool>(&value)) return Bool(*truth);
    if (auto* text = std::get_if<std::string>(&value)) return String(*text);
    if (auto* integer = std::get_if<int32_t>(&value)) return Number(static_cast<float>(*integer));
    if (auto* wide = std::get_if<int64_t>(&value)) return Number(static_cast<float>(*wide));
    auto* number = std::get_if<float>(&value);
    return Number(number ? *number : 0);
}

Result ExpressionResult::Constant(std::string_view text, bool forceString) {
    Result result;
    result._text = text;
    if (forceString) {
        result._type = ExpressionResultType::String;
    } else if (std::optional<float> number = UINumbers::ParseFloat(text)) {
        result._type = ExpressionResultType::Number;
        result._number = *number;
    } else if (ReadsAs(text, "true") || ReadsAs(text, "false")) {
        result._type = ExpressionResultType::Bool;
        result._truth = ReadsAs(text, "true");
        result._number = result._truth;
    }
    return result;
}

std::string ExpressionResult::AsString() const {
    if (_text.empty() && _type == ExpressionResultType::Number) return UINumbers::ToText(_number);
    if (_text.empty() && _type == ExpressionResultType::Bool) return UINumbers::ToText(_truth);
    return _text;
}

Result ExpressionContext::GetIndexedParameter(int index) const {
    return static_cast<size_t>(index) < _parameters.size() ? Result::Of(_parameters[index])
                                                           : Result::Number(0);
}

namespace Expressions {

ExpressionRef ExpressionConstant(std::string_view text, bool forceString) {
    return Node([result = Result::Constant(text, forceString)](const Context&) { return result; });
}

ExpressionRef ExpressionParameter(int index) {
    return Node([=](const Context& context) { return context.GetIndexedParameter(index); });
}

ExpressionRef NumericNegationOperator(ExpressionRef operand) {
    return Node(
        [=](const Context& context) { return Result::Number(-operand->Evaluate(context).AsNumber()); });
}

ExpressionRef AdditionOperator(ExpressionRef a, ExpressionRef b) { return OnValues(a, b, Add); }
ExpressionRef ConcatenationOperator(ExpressionRef a, ExpressionRef b) { return OnValues(a, b, Join); }
ExpressionRef SubtractionOperator(ExpressionRef a, ExpressionRef b) { return OnNumbers<std::minus<>>(a, b); }
ExpressionRef MultiplicationOperator(ExpressionRef a, ExpressionRef b) {
    return OnNumbers<std::multiplies<>>(a, b);
}
ExpressionRef DivisionOperator(ExpressionRef a, ExpressionRef b) { return OnNumbers<std::divides<>>(a, b); }
ExpressionRef ExponentOperator(ExpressionRef a, ExpressionRef b) { return OnNumbers<Power>(a, b); }
ExpressionRef BooleanGreaterThanOperator(ExpressionRef a, ExpressionRef b) {
    return OnNumbers<std::greater<>>(a, b);
}
ExpressionRef BooleanLessThanOperator(ExpressionRef a, ExpressionRef b) {
    return OnNumbers<std::less<>>(a, b);
}

ExpressionRef BooleanGreaterThanOrEqualOperator(ExpressionRef a, ExpressionRef b) {
    return OnNumbers<std::greater_equal<>>(a, b);
}

ExpressionRef BooleanLessThanOrEqualOperator(ExpressionRef a, ExpressionRef b) {
    return OnNumbers<std::less_equal<>>(a, b);
}

ExpressionRef BooleanEqualOperator(ExpressionRef a, ExpressionRef b) {
    return OnValues(a, b, [](const Result& x, const Result& y) { return Result::Bool(AreEqual(x, y)); });
}

ExpressionRef BooleanNotEqualOperator(ExpressionRef a, ExpressionRef b) {
    return OnValues(a, b, [](const Result& x, const Result& y) { return Result::Bool(!AreEqual(x, y)); });
}

ExpressionRef BooleanAndOperator(ExpressionRef a, ExpressionRef b) {
    return Node([=](const Context& context) {
        return Result::Bool(a->Evaluate(context).AsBool() && b->Evaluate(context).AsBool());
    });
}

ExpressionRef BooleanOrOperator(ExpressionRef a, ExpressionRef b) {
    return Node([=](const Context& context) {
        return Result::Bool(a->Evaluate(context).AsBool() || b->Evaluate(context).AsBool());
    });
}

ExpressionRef ConditionalQuestionOperator(ExpressionRef condition, ExpressionRef options) {
    auto colon = std::dynamic_pointer_cast<const ColonNode>(options);
    if (!colon) return Node([=](const Context& context) { return options->Evaluate(context); });
    return Node([=](const Context& context) {
        return (condition->Evaluate(context).AsBool() ? colon->trueOption : colon->falseOption)
            ->Evaluate(context);
    });
}

ExpressionRef ConditionalColonOperator(ExpressionRef trueOption, ExpressionRef falseOption) {
    auto colon = std::make_shared<ColonNode>();
    colon->trueOption = std::move(trueOption);
    colon->falseOption = std::move(falseOption);
    return colon;
}

}  // namespace Expressions

}  // namespace Tallow
