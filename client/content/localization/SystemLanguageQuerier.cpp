#include "client/content/localization/SystemLanguageQuerier.h"

#include "client/foundation/util/LocaleUtils.h"
#include "engine/fields/Assets.h"
#include "engine/platform/DeviceLocale.h"

namespace Tallow {

Language SystemLanguageQuerier::GetSystemLanguage() {
    using enum Language;
    // The first matching row is used. A row without countries matches any country. If the device names no
    // country, the first row of its language is used.
    static constexpr struct {
        std::string_view code, countries;
        Language language;
    } kLanguages[] = {
        {"pt", "br pt tl st gw mz mo ao cv", BrazilianPortuguese},
        {"zh", "cn sg", SimplifiedChinese},
        {"zh", "tw hk mo", TraditionalChinese},
        {"es", "mx us", MexicanSpanish},
        {"es", "es ic ea", SpainSpanish},
        {"es", "", InternationalSpanish},
        {"fr", "", French},
        {"it", "", Italian},
        {"de", "", German},
        {"ru", "", Russian},
        {"tr", "", Turkish},
        {"nl", "", Dutch},
        {"ja", "", Japanese},
        {"nb", "", Norwegian},
        {"da", "", Danish},
        {"sv", "", Swedish},
        {"ko", "", Korean},
        {"ar", "", Arabic},
        {"id", "", Indonesian},
        {"in", "", Indonesian},
        {"th", "", Thai},
        {"ms", "", Malay},
        {"vi", "", Vietnamese},
    };
    const std::string locale = Engine::FoldAddress(Engine::DeviceLocale::Get());
    const std::string code = locale.substr(0, locale.find_first_of("_-"));
    const std::string country = Engine::FoldAddress(LocaleUtils::GetSystemLocale());
    for (const auto& row : kLanguages)
        if (row.code == code && (row.countries.empty() || row.countries.find(country) != row.countries.npos))
            return row.language;
    return English;
}

}  // namespace Tallow
