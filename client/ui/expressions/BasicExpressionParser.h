#pragma once

#include <map>

#include "client/ui/expressions/ExpressionParser.h"

namespace Tallow {

// The expressions of the screens. Mind their ways: a number is true only if it is exactly 1, and the written
// 1 is not, so write "[0] > 0"; "a - b + c" is "a - (b + c)"; "a ? b && c : d" is "(a ? b) && (c : d)".
class BasicExpressionParser {
  public:
    BasicExpressionParser();

    // None if it is no expression.
    ExpressionRef TryParseExpression(std::string_view text) const { return _parser.TryParseExpression(text); }
    ExpressionRef TryGetOrParseExpression(std::string_view text);  // reads each text only once

  private:
    ExpressionParser _parser;
    std::map<std::string, ExpressionRef, std::less<>> _cache;
};

// For texts with expressions in them: "You need ${[0] - [1]} more".
class LocExpressionParser final : public BasicExpressionParser {
  public:
    // None if the first "${…}" is missing or no expression; from a later one of that kind on, all is text.
    ExpressionRef TryParseLocString(std::string_view text) const;
};

class IBasicExpressionParserService {
  public:
    virtual BasicExpressionParser& GetExpressionParser() = 0;  // the one that all binders share
};

class BasicExpressionParserService final : public Larkhill::Object, public IBasicExpressionParserService {
  public:
    BasicExpressionParser& GetExpressionParser() override { return _parser; }

  private:
    BasicExpressionParser _parser;
};

}  // namespace Tallow
