#include "client/ui/expressions/ExpressionParser.h"

#include "client/ui/core/UINumbers.h"

namespace Tallow {

namespace {

// Expressions are parsed and evaluated by recursion, so this limit prevents a stack overflow.
constexpr int kMaxOperands = 500;

// Returns the operator whose symbol the text begins with. If there are several, the longest symbol wins.
// Returns null if there is none.
template <class Operator>
const Operator* OperatorAtStart(const std::vector<Operator>& operators, std::string_view text) {
    const Operator* best = nullptr;
    for (const Operator& each : operators)
        if (text.starts_with(each.Symbol) && (!best || each.Symbol.size() > best->Symbol.size()))
            best = &each;
    return best;
}

ExpressionRef MakeOperand(std::string_view text) {
    text = UINumbers::Trim(text);
    if (text.starts_with('[') && text.ends_with(']')) {
        std::optional<int32_t> index = UINumbers::ParseInt(text.substr(1, text.size() - 2));
        return index ? Expressions::ExpressionParameter(*index) : nullptr;
    }
    if (text.starts_with('"') && text.ends_with('"'))
        return text.size() < 2 ? nullptr
                               : Expressions::ExpressionConstant(text.substr(1, text.size() - 2), true);
    return Expressions::ExpressionConstant(text, false);
}

}  // namespace

// Parses one text. Each Parse… function moves `_at` past the characters that it has read, and returns null if
// it fails.
class ExpressionParser::Reader {
  public:
    Reader(const ExpressionParser& parser, std::string_view text) : _parser(parser), _text(text) {}

    ExpressionRef ParseExpression(int minPrecedence, size_t end, bool allowsPostfix) {
        ExpressionRef result = ParseOperand(end, allowsPostfix);
        if (!result || !allowsPostfix || _at >= end) return result;
        if (_text[_at] == '(') {  // "a(b)" is read as "a"
            ++_at;
            const size_t closing = FindEndParenthesis(end);
            end = closing == std::string_view::npos ? 0 : closing - 1;
        }

        for (SkipSpaces(); _at < end; SkipSpaces()) {
            const ParsedBinaryOperator* binary = OperatorAtStart(_parser._binaryOperators, Rest());
            if (!binary) return TakePostfix() ? result : nullptr;
            if (binary->PrecedenceValue < minPrecedence) break;

            _at += binary->Symbol.size();
            SkipSpaces();
            // The length of the symbol adds to the precedence, so "[0] == [1] - 1" means "([0] == [1]) - 1".
            // Existing expressions may rely on it.
            const bool isLeft = binary->Associativity == OperatorAssociativity::Left;
            const int step = isLeft ? static_cast<int>(binary->Symbol.size()) : 0;
            ExpressionRef right = ParseExpression(binary->PrecedenceValue + step, end, true);
            if (!right) return nullptr;
            result = binary->Consume(result, right);
        }
        return result;
    }

  private:
    ExpressionRef ParseOperand(size_t end, bool allowsPostfix) {
        if (_at >= end || ++_operands > kMaxOperands) return nullptr;
        if (_text[_at] == '(') return ParseGroup(end, allowsPostfix);
        if (auto* prefix = OperatorAtStart(_parser._prefixUnaryOperators, Rest()))
            return ParsePrefixed(*prefix, end);

        size_t length = WordLength();
        if (length == 0) length = std::min(Rest().find_first_not_of("0123456789-."), Rest().size());
        ExpressionRef operand = length == 0 ? nullptr : MakeOperand(Rest().substr(0, length));
        _at += length;
        const ParsedUnaryOperator* postfix = operand && allowsPostfix ? TakePostfix() : nullptr;
        return postfix ? postfix->Consume(operand) : operand;
    }

    ExpressionRef ParseGroup(size_t end, bool allowsPostfix) {
        const size_t closing = FindEndParenthesis(end);
        if (closing == std::string_view::npos) return nullptr;
        ++_at;
        ExpressionRef inside = ParseExpression(0, closing, allowsPostfix);
        _at = closing + 2;
        return inside;
    }

    ExpressionRef ParsePrefixed(const ParsedUnaryOperator& prefix, size_t end) {
        _at += prefix.Symbol.size();
        SkipSpaces();
        ExpressionRef operand = ParseExpression(prefix.PrecedenceValue, end, false);
        if (!operand) return nullptr;
        const ParsedUnaryOperator* postfix = TakePostfix();
        if (!postfix) return prefix.Consume(operand);
        return postfix->PrecedenceValue < prefix.PrecedenceValue ? prefix.Consume(postfix->Consume(operand))
                                                                 : postfix->Consume(prefix.Consume(operand));
    }

    size_t WordLength() const {
        const std::string_view rest = Rest();
        bool isQuoted = false;
        bool hasBegun = false;
        for (size_t length = 0; length < rest.size(); ++length) {
            const char character = rest[length];
            const bool isBlank = character == ' ' || character == '\t';
            if (character == '(' || character == ')' || BeginsWithOperator(rest.substr(length)))
                return length;
            if (isBlank && hasBegun && !isQuoted) return length;
            if (character == '"' && std::exchange(isQuoted, true)) return length + 1;
            hasBegun |= !isBlank;
        }
        return rest.size();
    }

    // Returns the first position from `_at` on where all opened parentheses are closed again, or npos.
    size_t FindEndParenthesis(size_t end) const {
        int depth = 0;
        for (size_t index = _at; index < end; ++index) {
            depth += (_text[index] == '(') - (_text[index] == ')');
            if (depth == 0) return index;
        }
        return std::string_view::npos;
    }

    bool BeginsWithOperator(std::string_view text) const {
        return OperatorAtStart(_parser._binaryOperators, text) ||
               OperatorAtStart(_parser._prefixUnaryOperators, text) ||
               OperatorAtStart(_parser._postfixUnaryOperators, text);
    }

    const ParsedUnaryOperator* TakePostfix() {
        const ParsedUnaryOperator* postfix = OperatorAtStart(_parser._postfixUnaryOperators, Rest());
        if (postfix) _at += postfix->Symbol.size();
        return postfix;
    }

    void SkipSpaces() {
        while (Rest().starts_with(' '))
            ++_at;
    }

    std::string_view Rest() const { return _text.substr(std::min(_at, _text.size())); }

    const ExpressionParser& _parser;
    const std::string_view _text;
    size_t _at = 0;
    int _operands = 0;
};

void ExpressionParser::AddOperator(const ParsedBinaryOperator& binary) {
    if (!OperatorAtStart(_postfixUnaryOperators, binary.Symbol)) _binaryOperators.push_back(binary);
}

void ExpressionParser::AddPostfixOperator(const ParsedUnaryOperator& postfix) {
    if (!OperatorAtStart(_binaryOperators, postfix.Symbol)) _postfixUnaryOperators.push_back(postfix);
}

ExpressionRef ExpressionParser::TryParseExpression(std::string_view text) const {
    return Reader(*this, text).ParseExpression(0, text.size(), true);
}

}  // namespace Tallow
