#pragma once

#include <string>
#include <string_view>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// Do not rename these languages: the names are stored, and occur in the keys of named values, in asset sets
// and in string ids.
enum class Language : int32_t {
    English,
    French,
    Italian,
    German,
    Russian,
    Turkish,
    BrazilianPortuguese,
    Dutch,
    Japanese,
    Norwegian,
    Danish,
    Swedish,
    SimplifiedChinese,
    MexicanSpanish,
    InternationalSpanish,
    Korean,
    Portuguese,
    Arabic,
    TraditionalChinese,
    Indonesian,
    Thai,
    Malay,
    Vietnamese,
    SpainSpanish,
    Longest,
};
ENUM_NAMES(Language, English, French, Italian, German, Russian, Turkish, BrazilianPortuguese, Dutch, Japanese,
           Norwegian, Danish, Swedish, SimplifiedChinese, MexicanSpanish, InternationalSpanish, Korean,
           Portuguese, Arabic, TraditionalChinese, Indonesian, Thai, Malay, Vietnamese, SpainSpanish, Longest)

struct Culture;

namespace LocalizationHelpers {

enum class CaseFormattingEnum : int32_t { None, UpperCase, LowerCase, CultureUpperCase, CultureLowerCase };

std::string LocaleOf(Language language);  // such as "en-US"
std::string FormatCase(std::string_view text, CaseFormattingEnum formatting, const Culture& culture);

}  // namespace LocalizationHelpers
}  // namespace Tallow
