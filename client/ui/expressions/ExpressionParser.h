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

// Parses expressions with parentheses and the operators that were added. Operands are numbers, true, false,
// "texts", words and parameters such as [0]. The parser skips the character after a ")", so put a blank
// there.
class ExpressionParser {
  public:
    // Add longer symbols first. AddOperator ignores a symbol that begins with a known postfix operator: it
    // ignores "!=" if "!" was added before. AddPostfixOperator ignores a symbol that begins with a known
    // binary operator.
    void AddOperator(const ParsedBinaryOperator& binary);
    void AddPrefixOperator(const ParsedUnaryOperator& prefix) { _prefixUnaryOperators.push_back(prefix); }
    void AddPostfixOperator(const ParsedUnaryOperator& postfix);

    ExpressionRef TryParseExpression(std::string_view text) const;  // null if the text isn't valid

  private:
    class Reader;

    std::vector<ParsedBinaryOperator> _binaryOperators;
    std::vector<ParsedUnaryOperator> _prefixUnaryOperators, _postfixUnaryOperators;
};

}  // namespace Tallow
