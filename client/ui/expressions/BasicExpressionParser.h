#pragma once

#include <map>

#include "client/ui/expressions/ExpressionParser.h"

namespace Tallow {

// Parses the expressions in screens. Beware:
// - A number is true only if it is 1. A number that is written in the expression is never true, not even 1.
//   So write "[0] > 0".
// - "a - b + c" means "a - (b + c)".
// - "a ? b && c : d" means "(a ? b) && (c : d)".
class BasicExpressionParser {
  public:
    BasicExpressionParser();

    // Returns null if the text is not a valid expression.
    ExpressionRef TryParseExpression(std::string_view text) const { return _parser.TryParseExpression(text); }
    ExpressionRef TryGetOrParseExpression(std::string_view text);  // parses each text only once

  private:
    ExpressionParser _parser;
    std::map<std::string, ExpressionRef, std::less<>> _cache;
};

// Parses texts that contain expressions: "You need ${[0] - [1]} more".
class LocExpressionParser final : public BasicExpressionParser {
  public:
    // Returns null if the text has no "${…}", or if the first one isn't valid. If a later one isn't valid,
    // everything from there on is plain text.
    ExpressionRef TryParseLocString(std::string_view text) const;
};

class IBasicExpressionParserService {
  public:
    virtual BasicExpressionParser& GetExpressionParser() = 0;  // returns the parser that all binders share
};

class BasicExpressionParserService final : public Larkhill::Object, public IBasicExpressionParserService {
  public:
    BasicExpressionParser& GetExpressionParser() override { return _parser; }

  private:
    BasicExpressionParser _parser;
};

}  // namespace Tallow
