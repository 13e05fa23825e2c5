#include "client/foundation/text/Unicode.h"

#include <unicode/bytestream.h>
#include <unicode/casemap.h>
#include <unicode/utf8.h>

#include <stdexcept>

namespace Vantor::Text {

namespace {

constexpr char32_t kReplacement = 0xFFFD;

// Returns the character at `index`, or less than 0 if the bytes there are not valid UTF-8. Moves `index`
// behind the character.
UChar32 Next(std::string_view text, size_t& index) {
    UChar32 character;
    U8_NEXT(text.data(), index, text.size(), character);
    return character;
}

}  // namespace

void Unicode::Append(std::string& text, char32_t character) {
    if (character > 0x10FFFF || U_IS_SURROGATE(character)) character = kReplacement;
    char bytes[U8_MAX_LENGTH];
    int length = 0;
    U8_APPEND_UNSAFE(bytes, length, character);
    text.append(bytes, length);
}

std::string Unicode::Repair(std::string text) {
    size_t index = 0;
    while (index < text.size()) {
        const size_t start = index;
        if (Next(text, index) >= 0) continue;

        std::string repaired = text.substr(0, start);
        for (index = start; index < text.size();) {
            const UChar32 character = Next(text, index);
            Append(repaired, character < 0 ? kReplacement : character);
        }
        return repaired;
    }
    return text;
}

std::string Unicode::ToUpper(std::string_view text, const char* locale) {
    std::string upper;
    icu::StringByteSink<std::string> sink(&upper);
    UErrorCode error = U_ZERO_ERROR;
    icu::CaseMap::utf8ToUpper(locale, 0, text, sink, nullptr, error);
    if (U_FAILURE(error)) throw std::runtime_error(std::string("To upper case: ") + u_errorName(error));
    return upper;
}

}  // namespace Vantor::Text
