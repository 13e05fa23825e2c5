#include "client/content/localisation/SystemLanguageQuerier.h"

#include <algorithm>

#include "engine/fields/Assets.h"
#include "engine/platform/DeviceLocale.h"

namespace Tallow {

SystemLanguageQuerier::DetectedLocale SystemLanguageQuerier::GetDetectedLocale() {
    std::string locale = Engine::DeviceLocale::Get();
    std::ranges::replace(locale, '-', '_');
    const size_t separator = locale.find('_');
    if (separator == locale.npos) return {};
    return {locale.substr(0, separator), locale.substr(separator + 1, 2)};
}

Language SystemLanguageQuerier::GetSystemLanguage() {
    using enum Language;
    // The first that fits. No countries means all.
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
    const DetectedLocale locale = GetDetectedLocale();
    const std::string code = Engine::FoldAddress(locale.mLanguage),
                      country = Engine::FoldAddress(locale.mCountry);
    if (country.size() < 2) return English;
    for (const auto& row : kLanguages)
        if (row.code == code && (row.countries.empty() || row.countries.find(country) != row.countries.npos))
            return row.language;
    return English;
}

bool LocaleUtils::IsCurrentLocaleInList(const std::vector<std::string>& countries) {
    return std::ranges::count(countries,
                              GeoIpCountryCode.empty() ? GetCurrentDeviceLocale() : GeoIpCountryCode) > 0;
}

}  // namespace Tallow
