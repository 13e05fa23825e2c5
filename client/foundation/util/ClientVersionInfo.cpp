/*
 * Splits a version at its points into numbers and compares versions from the left. The order
 * ignores numbers that only one version has, while equality takes them as 0, so 1.2 and 1.2.1 are
 * neither equal nor greater either way.
 */
#include "client/foundation/util/ClientVersionInfo.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "client/foundation/text/StringUtils.h"

namespace Tallow {

namespace {

int32_t ParseNumber(std::string_view part, std::string_view version) {
    part = Larkhill::StringUtils::Trim(part);
    // std::from_chars takes a minus but no plus. "+-5" keeps its plus, so that it fails instead of
    // becoming -5.
    if (part.starts_with('+') && !part.starts_with("+-")) part.remove_prefix(1);
    int32_t number = 0;
    auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
    // Also rejects an empty part, as in "1..2", and leftover characters, as in "1a".
    if (error != std::errc() || end != part.data() + part.size())
        throw std::invalid_argument("\"" + std::string(version) + "\" is no version");
    return number;
}

}  // namespace

ClientVersionInfo::ClientVersionInfo(std::string_view text) {
    size_t start = 0, end;
    do {
        // The last part has no point after it and ends with the text. The loop runs at least once,
        // so an empty text throws too.
        end = std::min(text.find('.', start), text.size());
        _versionNumbers.push_back(ParseNumber(text.substr(start, end - start), text));
        start = end + 1;
    } while (end < text.size());
}

bool ClientVersionInfo::IsGreaterThan(const ClientVersionInfo& other) const {
    // The first pair that differs decides: 1.10.0 is greater than 1.9.5 because 10 > 9.
    auto [mine, others] = std::ranges::mismatch(_versionNumbers, other._versionNumbers);
    return mine != _versionNumbers.end() && others != other._versionNumbers.end() && *mine > *others;
}

bool ClientVersionInfo::operator==(const ClientVersionInfo& other) const {
    auto [mine, others] = std::ranges::mismatch(_versionNumbers, other._versionNumbers);
    auto isZero = [](int32_t number) { return number == 0; };
    return (mine == _versionNumbers.end() || others == other._versionNumbers.end()) &&
           std::all_of(mine, _versionNumbers.end(), isZero) &&
           std::all_of(others, other._versionNumbers.end(), isZero);
}

bool ClientVersionInfo::IsGreaterThanOrEqualTo(const ClientVersionInfo& other) const {
    return *this == other || IsGreaterThan(other);
}

std::string ClientVersionInfo::ToString() const {
    std::string text;
    for (int32_t number : _versionNumbers)
        text.append(text.empty() ? "" : ".").append(std::to_string(number));
    return text;
}

int64_t ClientVersionInfo::ToLong() const {
    const std::string digits = Larkhill::StringUtils::Replace(ToString(), ".", "");
    int64_t number = 0;
    // If the number overflows, std::from_chars leaves `number` at 0, so that case returns 0 as
    // well.
    const char* end = std::from_chars(digits.data(), digits.data() + digits.size(), number).ptr;
    return end == digits.data() + digits.size() ? number : 0;
}

}  // namespace Tallow
