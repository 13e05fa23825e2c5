#pragma once

#include <vector>

#include "client/content/localisation/Language.h"

namespace Tallow {

namespace SystemLanguageQuerier {

struct DetectedLocale {
    std::string mLanguage, mCountry;  // both empty for a locale without a country
};

DetectedLocale GetDetectedLocale();
Language GetSystemLanguage();  // English for one that has no name here
inline std::string GetSystemLocale() { return GetDetectedLocale().mCountry; }

}  // namespace SystemLanguageQuerier

// "Locale" is the two letters of the device's country here.
namespace LocaleUtils {

inline std::string GetCurrentDeviceLocale() { return SystemLanguageQuerier::GetSystemLocale(); }
// The country that the network tells takes the place of the device's in such tests; empty if it has told
// none.
inline std::string GeoIpCountryCode;
bool IsCurrentLocaleInList(const std::vector<std::string>& countries);

}  // namespace LocaleUtils
}  // namespace Tallow
