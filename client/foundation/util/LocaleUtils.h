#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/platform/DeviceLocale.h"

// Tells in which country the player is. Here, a "locale" is a country code of two letters.
namespace Tallow::LocaleUtils {

inline std::string GeoIpCountryCode;  // as the network reports it; may be empty

// Returns the country in the system's locale, or "" if the locale names no country.
inline std::string GetSystemLocale() {
    const std::string locale = Engine::DeviceLocale::Get();
    const size_t separator = locale.find_first_of("_-");
    return separator == locale.npos ? "" : locale.substr(separator + 1, 2);
}

inline std::string GetCurrentDeviceLocale() {
    return GeoIpCountryCode.empty() ? GetSystemLocale() : GeoIpCountryCode;
}

inline bool IsCurrentLocaleInList(const std::vector<std::string>& countries) {
    return std::ranges::count(countries, GetCurrentDeviceLocale()) > 0;
}

}  // namespace Tallow::LocaleUtils
