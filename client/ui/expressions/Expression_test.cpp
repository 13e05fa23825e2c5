#include <gtest/gtest.h>

#include <random>

#include "client/ui/expressions/BasicExpressionParser.h"

namespace Tallow {
namespace {

std::string ValueOf(const ExpressionRef& expression) {
    const ExpressionContext context({1, 2.5f, "gold", true, int64_t{2}});
    return expression ? expression->Evaluate(context).AsString() : "fails";
}

TEST(Expressions, KeepTheGroupingAndConversionsThatScreensRelyOn) {
    const std::pair<const char*, const char*> cases[] = {
        {"10 - 3 + 2", "5"},
        {"10 + 3 - 2", "11"},
        {"2 ^ 3 ^ 2", "512"},
        {"5 - -3", "8"},
        {"7-2", "5"},
        {"(1 + 2) * 3", "9"},
        {"((1 + 2)) * 3", "9"},
        {"[1] * 2", "5"},
        {"[9]", "0"},
        {"1 / 0", "Infinity"},
        {"[4] == [4] - 1", "0"},
        {"[4] > [4] - 1", "True"},
        {"[4] >= 2", "True"},
        {"[4] <= 1", "False"},
        {"1 && true", "False"},
        {"[0] && true", "True"},
        {"[4] && true", "False"},
        {"false || [3]", "True"},
        {"[3] ? a : b", "a"},
        {"false ? a : b", "b"},
        {"false ? a", "a"},
        {"false ? true && a : true", "True"},
        {"[2] == \"gold\"", "True"},
        {"[2] != Gold", "True"},
        {"\"1\" == true", "False"},
        {"1 == true", "True"},
        {"0 == true", "False"},
        {"2 + true", "3"},
        {"0 / 0 == 0 / 0", "True"},
        {"0 / 0 >= 0 / 0", "False"},
        {"\"a b\" + 1", "a b1"},
        {"word + 1", "1"},
        {"a + b", "ab"},
        {"[3] + [3]", "TrueTrue"},
        {"x(y)", "x"},
        {"(a) (b)", "a"},
        {"(a)+b", "fails"},
        {"", "fails"},
        {"a b", "fails"},
        {"a +", "fails"},
        {"()", "fails"},
        {"(a", "fails"},
        {"[x]", "fails"},
        {"\"", "fails"},
    };
    BasicExpressionParser parser;
    for (auto [text, value] : cases)
        EXPECT_EQ(ValueOf(parser.TryGetOrParseExpression(text)), value) << text;
    EXPECT_EQ(parser.TryGetOrParseExpression("7-2"), parser.TryGetOrParseExpression("7-2"));
}

TEST(Expressions, AllowPrefixAndPostfixOperators) {
    ExpressionParser parser;
    parser.AddOperator({"+", 1, Expressions::AdditionOperator});
    parser.AddPrefixOperator({"~", 5, Expressions::NumericNegationOperator});
    parser.AddPostfixOperator({"%", 6, [](ExpressionRef operand) {
                                   return Expressions::DivisionOperator(
                                       operand, Expressions::ExpressionConstant("100", false));
                               }});
    EXPECT_EQ(ValueOf(parser.TryParseExpression("~50% + 200%")), "1.5");
}

TEST(Expressions, CanBeEmbeddedInTexts) {
    const LocExpressionParser parser;
    EXPECT_EQ(ValueOf(parser.TryParseLocString("${[0]}${[0] + 1} of ${[2]}, ${a b} ${1}")),
              "12 of gold, ${a b} ${1}");
    EXPECT_EQ(ValueOf(parser.TryParseLocString("plain ${")), "fails");
}

TEST(Expressions, NoTextThrowsOrOverflowsTheStack) {
    const BasicExpressionParser parser;
    constexpr std::string_view kCharacters = "()[]\"01.-+*/^?:&|=<>! \ta\xff";
    std::mt19937 random(1);
    for (int i = 0; i < 20000; ++i) {
        std::string text(random() % 12, ' ');
        for (char& character : text)
            character = kCharacters[random() % kCharacters.size()];
        EXPECT_NO_THROW(ValueOf(parser.TryParseExpression(text))) << text;
    }
    EXPECT_FALSE(parser.TryParseExpression(std::string(5000, '(') + "1" + std::string(5000, ')')));
}

}  // namespace
}  // namespace Tallow
