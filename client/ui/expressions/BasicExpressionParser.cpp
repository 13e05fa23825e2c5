#include "client/ui/expressions/BasicExpressionParser.h"

namespace Tallow {

namespace {

enum OperatorPrecedence {
    BooleanLogic,
    ConditionalQuestion,
    ConditionalColon,
    NumericComparisons,
    Subtraction,
    Addition,
    Multiplication,
    Division,
    Exponent,
};

constexpr ParsedBinaryOperator kBasicOperators[] = {
    {"&&", BooleanLogic, Expressions::BooleanAndOperator},
    {"||", BooleanLogic, Expressions::BooleanOrOperator},
    {"==", NumericComparisons, Expressions::BooleanEqualOperator},
    {"!=", NumericComparisons, Expressions::BooleanNotEqualOperator},
    {">", NumericComparisons, Expressions::BooleanGreaterThanOperator},
    {">=", NumericComparisons, Expressions::BooleanGreaterThanOrEqualOperator},
    {"<", NumericComparisons, Expressions::BooleanLessThanOperator},
    {"<=", NumericComparisons, Expressions::BooleanLessThanOrEqualOperator},
    {"^", Exponent, Expressions::ExponentOperator, OperatorAssociativity::Right},
    {"/", Division, Expressions::DivisionOperator},
    {"*", Multiplication, Expressions::MultiplicationOperator},
    {"+", Addition, Expressions::AdditionOperator},
    {"-", Subtraction, Expressions::SubtractionOperator},
    {"?", ConditionalQuestion, Expressions::ConditionalQuestionOperator},
    {":", ConditionalColon, Expressions::ConditionalColonOperator},
};

}  // namespace

BasicExpressionParser::BasicExpressionParser() {
    for (const ParsedBinaryOperator& binary : kBasicOperators)
        _parser.AddOperator(binary);
}

ExpressionRef BasicExpressionParser::TryGetOrParseExpression(std::string_view text) {
    auto cached = _cache.find(text);
    if (cached == _cache.end()) cached = _cache.emplace(text, TryParseExpression(text)).first;
    return cached->second;
}

ExpressionRef LocExpressionParser::TryParseLocString(std::string_view text) const {
    ExpressionRef result;
    auto append = [&](ExpressionRef part) {
        result = result ? Expressions::ConcatenationOperator(result, part) : part;
    };
    while (true) {
        const size_t open = text.find("${");
        const size_t close = text.find('}', open);
        if (close == std::string_view::npos) break;
        ExpressionRef inside = TryParseExpression(text.substr(open + 2, close - open - 2));
        if (!inside) break;
        if (open > 0) append(Expressions::ExpressionConstant(text.substr(0, open), true));
        append(inside);
        text.remove_prefix(close + 1);
    }
    if (result && !text.empty()) append(Expressions::ExpressionConstant(text, true));
    return result;
}

}  // namespace Tallow
