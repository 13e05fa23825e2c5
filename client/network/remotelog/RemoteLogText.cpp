#include "client/network/remotelog/RemoteLogText.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>

namespace Tallow {

namespace {

bool IsWhiteSpace(UChar32 character) { return u_isUWhiteSpace(character); }

bool IsOfAPrefix(UChar32 character) {
    return u_isalnum(character) || IsWhiteSpace(character) || character == '_' || character == '.' ||
           character == ':';
}

size_t SkipWhile(std::string_view text, size_t at, bool (*isSkipped)(UChar32)) {
    while (at < text.size()) {
        size_t next = at;
        UChar32 character;
        U8_NEXT_OR_FFFD(text.data(), next, text.size(), character);
        if (!isSkipped(character)) break;
        at = next;
    }
    return at;
}

// Returns the number of UTF-16 units of the code point that begins with this byte, or 0 if the byte is not
// the first of a code point.
int Utf16UnitsOf(char byte) { return U8_IS_TRAIL(byte) ? 0 : uint8_t(byte) >= 0xF0 ? 2 : 1; }

}  // namespace

std::string RemoteLogText::StripPrefixes(std::string_view line) {
    std::string kept;
    for (size_t at = 0; at < line.size();) {
        const size_t end = line[at] == '[' ? SkipWhile(line, at + 1, IsOfAPrefix) : at;
        if (end > at + 1 && end < line.size() && line[end] == ']')
            at = SkipWhile(line, end + 1, IsWhiteSpace);
        else
            kept += line[at++];
    }
    return kept;
}

std::string RemoteLogText::Truncate(std::string line, int32_t maxBytes) {
    size_t end = 0;
    for (int32_t room = std::max(maxBytes, 0) / 2; end < line.size() && Utf16UnitsOf(line[end]) <= room;
         ++end)
        room -= Utf16UnitsOf(line[end]);
    if (end == line.size()) return line;
    size_t lost = 0;
    for (const char byte : std::string_view(line).substr(end))
        lost += Utf16UnitsOf(byte);
    line.resize(end);
    return line + "\n (and " + std::to_string(lost) + " more chars truncated...)";
}

}  // namespace Tallow
