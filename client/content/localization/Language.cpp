#include "client/content/localization/Language.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

#include "client/content/localization/Culture.h"

namespace Tallow::LocalizationHelpers {

std::string LocaleOf(Language language) {
    static constexpr const char* sLocales[] = {"en-US",  "fr-FR", "it-IT", "de-DE", "ru-RU", "tr-TR", "pt-BR",
                                               "nl-NL",  "ja-JP", "nb-NO", "da-DK", "sv-SE", "zh-CN", "es-MX",
                                               "es-419", "ko-KR", "pt-PT", "ar-AE", "zh-HK", "id-ID", "th-TH",
                                               "ms-MY",  "vi-VN", "es-ES", "en-US"};
    static_assert(std::size(sLocales) == size_t(Language::Longest) + 1);
    return sLocales[size_t(language)];
}

std::string FormatCase(std::string_view text, CaseFormattingEnum formatting, const Culture& culture) {
    using enum CaseFormattingEnum;
    if (formatting == None) return std::string(text);
    const icu::Locale locale(
        formatting == CultureUpperCase || formatting == CultureLowerCase ? culture.Name.c_str() : "");
    auto letters = icu::UnicodeString::fromUTF8(text);
    std::string result;
    return (formatting == UpperCase || formatting == CultureUpperCase ? letters.toUpper(locale)
                                                                      : letters.toLower(locale))
        .toUTF8String(result);
}

}  // namespace Tallow::LocalizationHelpers
