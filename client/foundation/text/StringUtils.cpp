#include "client/foundation/text/StringUtils.h"

#include <unicode/uchar.h>
#include <unicode/ucol.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>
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

std::string_view StringUtils::Trim(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n";
    text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
    return text.substr(0, text.find_last_not_of(kBlanks) + 1);
}

std::string StringUtils::Repeat(std::string_view text, int count) {
    std::string repeated;
    for (int i = 0; i < count; ++i)
        repeated += text;
    return repeated;
}

std::string StringUtils::Replace(std::string_view text, std::string_view characters,
                                 std::string_view newText) {
    std::string replaced;
    for (const std::string& piece : Split(text, characters))
        replaced.append(replaced.empty() ? "" : newText).append(piece);
    return replaced;
}

bool StringUtils::IsNumeric(std::string_view text) {
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    double number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && std::isfinite(number);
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
    const auto beginsTag = [](char c) {
        return std::isalpha(static_cast<unsigned char>(c)) || c == '/' || c == '#';
    };
    std::string rest;
    for (char c : text) {
        rest += c;
        if (c != '>') continue;
        // Search from the end, or else nested tags such as "<<b>b>" would leave a tag.
        const size_t opening = rest.rfind('<');
        if (opening != rest.npos && beginsTag(rest[opening + 1])) rest.resize(opening);
    }
    return rest;
}

std::string_view StringExtensions::Slice(std::string_view text, int startIndex, int endIndex) {
    int length = 0;
    for (size_t at = 0; at < text.size(); ++length)
        U8_FWD_1(text.data(), at, text.size());
    const int low = std::max(std::min(startIndex, endIndex), 0);
    int high = std::max(startIndex, endIndex);
    if (high < 0) high += length;
    if (high < low || high > length) throw std::out_of_range("The slice ends outside the text");
    return Larkhill::StringUtils::Truncate(text, high)
        .substr(Larkhill::StringUtils::Truncate(text, low).size());
}

}  // namespace Tallow
