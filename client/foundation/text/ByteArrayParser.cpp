/*
 * Selects parts of a text by position and width, and resolves JSON escapes when it copies a part
 * out. MoveToNextLine continues from where the current selection ends, so SetPosition and SetWidth
 * also decide where the next line begins. FillFromJsonStringArray works without a selection: it
 * searches for quotes, colons and commas in turn, and passes each id and text through Unescape.
 */
#include "client/foundation/text/ByteArrayParser.h"

#include <unicode/utf16.h>

#include <algorithm>

#include "client/foundation/text/Unicode.h"

namespace Vantor::Text {

namespace {

constexpr size_t kNone = std::string_view::npos;

// Reads hexadecimal digits. A character that is no such digit counts as 0.
char32_t ReadHex(std::string_view digits) {
    char32_t number = 0;
    for (char c : digits) {
        const bool isLetter = (c >= 'A' && c <= 'F') || (c >= 'a' && c <= 'f');
        // The low five bits of a letter are its place in the alphabet, in upper and lower case:
        // 'A' and 'a' give 1, and 1 + 9 is 10.
        number = number * 16 + (isLetter ? (c & 0x1F) + 9 : c >= '0' && c <= '9' ? c - '0' : 0);
    }
    return number;
}

// Takes the four digits after "\u" from the text, and the second half of a surrogate pair if there is one.
// Returns false if the text is too short.
bool TakeCodeUnits(std::string_view& text, char32_t& character) {
    if (text.size() < 4) return false;
    character = ReadHex(text.substr(0, 4));
    text.remove_prefix(4);
    if (U16_IS_LEAD(character) && text.starts_with("\\u") && text.size() >= 6) {
        const char32_t trail = ReadHex(text.substr(2, 4));
        if (U16_IS_TRAIL(trail)) {
            character = U16_GET_SUPPLEMENTARY(character, trail);
            text.remove_prefix(6);
        }
    }
    return true;
}

std::string Unescape(std::string_view escaped) {
    constexpr std::string_view kLetters = "bfnrt", kMeanings = "\b\f\n\r\t";

    std::string text;
    text.reserve(escaped.size());
    while (!escaped.empty()) {
        const size_t backslash = escaped.find('\\');
        text += escaped.substr(0, backslash);
        if (backslash == kNone || backslash + 1 == escaped.size()) break;

        const char letter = escaped[backslash + 1];
        escaped.remove_prefix(backslash + 2);
        if (letter == 'u') {
            char32_t character;
            if (!TakeCodeUnits(escaped, character)) break;
            Unicode::Append(text, character);
        } else {
            // Letter and meaning share an index: 'n' is at 2, and so is the line feed. Other
            // characters, such as a quote or a slash, stand for themselves.
            const size_t known = kLetters.find(letter);
            text += known == kNone ? letter : kMeanings[known];
        }
    }
    return Unicode::Repair(std::move(text));
}

// Finds the quote that ends a text. A quote after an odd number of backslashes is part of the text.
size_t FindClosingQuote(std::string_view file, size_t start) {
    for (size_t quote = file.find('"', start); quote != kNone; quote = file.find('"', quote + 1)) {
        // In `a\\"` two backslashes precede the quote: they form one escaped backslash, so the
        // quote ends the text.
        size_t backslashes = 0;
        while (quote - backslashes > start && file[quote - backslashes - 1] == '\\')
            ++backslashes;
        if (backslashes % 2 == 0) return quote;
    }
    return kNone;
}

}  // namespace

void ByteArrayParser::SetPosition(size_t position, size_t width) {
    _position = std::min(position, _bytes.size());
    SetWidth(width > 0 ? width : _bytes.substr(_position).find('\n'));
}

void ByteArrayParser::SetWidth(size_t width) {
    _line = _bytes.substr(_position, width);
    // Skips the separator. After the last line this can be one past the end, which MoveToNextLine
    // limits.
    _nextLine = _position + _line.size() + 1;
}

bool ByteArrayParser::MoveToNextLine(char separator) {
    _position = std::min(_nextLine, _bytes.size());
    SetWidth(_bytes.substr(_position).find(separator));
    // For "a\nb" the positions are 0, 2 and 3, and the third call returns false. An empty line in
    // the middle still returns true.
    return _position < _bytes.size();
}

std::string ByteArrayParser::ToStringUnescape(size_t startIndex, size_t length) const {
    return Unescape(_line.substr(std::min(startIndex, _line.size()), length));
}

bool ByteArrayParser::FillFromJsonStringArray(std::string_view file,
                                              Tallow::StringMap<std::string>& dictionary) {
    size_t next = file.find('{');
    if (next == kNone) return false;

    for (size_t key; (key = file.find('"', next)) != kNone;) {
        // Starts behind the first character of the id, which is why an id must not be empty.
        const size_t keyEnd = file.find('"', key + 2);
        if (keyEnd == kNone) return false;
        const size_t colon = file.find(':', keyEnd);
        if (colon == kNone) return false;
        const size_t value = file.find('"', colon);
        if (value == kNone) return false;
        const size_t valueEnd = FindClosingQuote(file, value + 1);
        if (valueEnd == kNone) return false;

        dictionary.insert_or_assign(Unescape(file.substr(key + 1, keyEnd - key - 1)),
                                    Unescape(file.substr(value + 1, valueEnd - value - 1)));
        next = valueEnd + 1;
        const size_t comma = file.find(',', next);
        if (comma == kNone) break;
        next = comma + 1;
    }
    // A file that was cut off after a complete text ends without the brace.
    return file.find('}', next) != kNone;
}

}  // namespace Vantor::Text
