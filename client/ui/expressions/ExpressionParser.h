#pragma once

#include <vector>

#include "client/ui/expressions/Expression.h"

namespace Tallow {

enum class OperatorAssociativity { Left, Right };

struct ParsedBinaryOperator {
    std::string_view Symbol;
    int PrecedenceValue;
    Expressions::BinaryOperator* Consume;
    OperatorAssociativity Associativity = OperatorAssociativity::Left;
};

struct ParsedUnaryOperator {
    std::string_view Symbol;
    int PrecedenceValue;
    ExpressionRef (*Consume)(ExpressionRef operand);
};

// Reads operands, parentheses and the operators that it was given. Operands are numbers, true and false,
// "texts", words and [n]. The character after a ")" is passed over, so a blank belongs there.
class ExpressionParser {
  public:
    // A binary and a postfix operator cannot begin alike: the later one is left out.
    void AddOperator(const ParsedBinaryOperator& binary);
    void AddPrefixOperator(const ParsedUnaryOperator& prefix) { _prefixUnaryOperators.push_back(prefix); }
    void AddPostfixOperator(const ParsedUnaryOperator& postfix);

    ExpressionRef TryParseExpression(std::string_view text) const;  // none if it is no expression

  private:
    class Reader;

    std::vector<ParsedBinaryOperator> _binaryOperators;
    std::vector<ParsedUnaryOperator> _prefixUnaryOperators, _postfixUnaryOperators;
};

}  // namespace Tallow
