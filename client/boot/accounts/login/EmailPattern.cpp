#include "client/boot/accounts/login/EmailPattern.h"

#include <unicode/utf8.h>

#include <algorithm>
#include <string>

namespace Tallow {

namespace {

using Characters = std::u32string_view;

std::u32string DecodeAddress(std::string_view text) {
    std::u32string characters;
    for (int32_t at = 0, length = static_cast<int32_t>(text.size()); at < length;) {
        UChar32 character;
        U8_NEXT_OR_FFFD(text.data(), at, length, character);
        characters += static_cast<char32_t>(character);
    }
    return characters;
}

bool IsOneOf(char32_t c, Characters set) { return set.find(c) != Characters::npos; }

bool IsBeyondAscii(char32_t c) {
    return (c >= 0xA0 && c <= 0xD7FF) || (c >= 0xF900 && c <= 0xFDCF) || (c >= 0xFDF0 && c <= 0xFFEF);
}

bool IsLetter(char32_t c) { return (c >= 'a' && c <= 'z') || IsBeyondAscii(c); }

bool IsLetterOrDigit(char32_t c) { return IsLetter(c) || (c >= '0' && c <= '9'); }

bool IsDottedAtoms(Characters local) {
    const auto isAllowed = [](char32_t c) {
        return IsLetterOrDigit(c) || IsOneOf(c, U".!#$%&'*+-/=?^_{|}~`");
    };
    return !local.empty() && !local.starts_with('.') && !local.ends_with('.') &&
           local.find(U"..") == Characters::npos && std::ranges::all_of(local, isAllowed);
}

// Removes the blanks at the beginning of `rest`. Returns true if there were any.
bool SkipBlanks(Characters& rest) {
    const size_t count = std::min(rest.find_first_not_of(U" \t"), rest.size());
    rest.remove_prefix(count);
    return count > 0;
}

bool IsQuotedString(Characters local) {
    if (local.size() < 2 || !local.starts_with('"') || !local.ends_with('"')) return false;
    Characters rest = local.substr(1, local.size() - 2);
    while (true) {
        SkipBlanks(rest);
        if (rest.starts_with(U"\r\n")) {  // the line after a line break must begin with a blank
            rest.remove_prefix(2);
            if (!SkipBlanks(rest)) return false;
        }
        if (rest.empty()) return true;
        const bool isEscaped = rest.size() > 1 && rest[0] == '\\';
        const char32_t c = rest[isEscaped];
        const bool isAscii = c > 0 && c <= 0x7F && !IsOneOf(c, isEscaped ? U"\n" : U"\n\r\"\\");
        if (!isAscii && !IsBeyondAscii(c)) return false;
        rest.remove_prefix(1 + isEscaped);
    }
}

// True if the domain is valid. At least one of its dots must follow a letter or digit and precede a letter.
bool IsDomain(Characters domain) {
    if (domain.ends_with('.')) domain.remove_suffix(1);
    if (domain.empty() || !IsLetterOrDigit(domain.front()) || !IsLetter(domain.back())) return false;
    if (!std::ranges::all_of(domain, [](char32_t c) { return IsLetterOrDigit(c) || IsOneOf(c, U"-._~"); }))
        return false;
    for (size_t i = 1; i + 1 < domain.size(); ++i)
        if (domain[i] == '.' && IsLetterOrDigit(domain[i - 1]) && IsLetter(domain[i + 1])) return true;
    return false;
}

}  // namespace

bool IsValidEmail(std::string_view text) {
    const std::u32string decoded = DecodeAddress(text);
    const Characters address = decoded;
    const size_t at = address.rfind('@');
    if (at == Characters::npos) return false;
    const Characters local = address.substr(0, at);
    return (IsDottedAtoms(local) || IsQuotedString(local)) && IsDomain(address.substr(at + 1));
}

}  // namespace Tallow
