#include "client/foundation/text/StringUtils.h"

#include <unicode/uchar.h>
#include <unicode/ucol.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <stdexcept>

namespace Larkhill {

std::vector<std::string> StringUtils::Split(std::string_view text, std::string_view separators) {
    std::vector<std::string> pieces;
    for (size_t start = 0; (start = text.find_first_not_of(separators, start)) != text.npos;) {
        const size_t end = std::min(text.find_first_of(separators, start), text.size());
        pieces.emplace_back(text.substr(start, end - start));
        start = end;
    }
    return pieces;
}

std::vector<std::string> StringUtils::CommaDelimitedToArray(std::string_view text) {
    return Split(text, ",; ");
}

std::string_view StringUtils::Truncate(std::string_view text, size_t maxLength) {
    size_t end = 0;
    for (size_t length = 0; length < maxLength && end < text.size(); ++length)
        U8_FWD_1(text.data(), end, text.size());
    return text.substr(0, end);
}

}  // namespace Larkhill

namespace Tallow {

namespace {

UCollator* OpenCollator() {
    UErrorCode error = U_ZERO_ERROR;
    UCollator* collator = ucol_open("", &error);
    ucol_setAttribute(collator, UCOL_NORMALIZATION_MODE, UCOL_ON, &error);
    if (U_FAILURE(error))
        throw std::runtime_error(std::string("No rules to compare texts: ") + u_errorName(error));
    return collator;
}

}  // namespace

bool StringExtensions::EqualsWithInvariantCulture(std::string_view a, std::string_view b) {
    if (a == b) return true;
    static UCollator* const collator = OpenCollator();
    UErrorCode error = U_ZERO_ERROR;
    return ucol_strcollUTF8(collator, a.data(), static_cast<int32_t>(a.size()), b.data(),
                            static_cast<int32_t>(b.size()), &error) == UCOL_EQUAL;
}

bool StringExtensions::IsNullOrWhiteSpace(std::string_view text) {
    for (size_t i = 0; i < text.size();) {
        UChar32 character;
        U8_NEXT(text.data(), i, text.size(), character);
        if (!u_isUWhiteSpace(character)) return false;
    }
    return true;
}

std::string StringExtensions::RemoveHTMLTags(std::string_view text) {
    std::string rest;
    bool isInTag = false;
    for (char c : text) {
        if (c == '<' || c == '>')
            isInTag = c == '<';
        else if (!isInTag)
            rest += c;
    }
    return rest;
}

}  // namespace Tallow
