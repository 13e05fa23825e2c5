#include "engine/platform/DeviceLocale.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <optional>

namespace Engine::DeviceLocale {

static std::optional<std::string> deviceLocale;

const std::string& Get() {
    if (deviceLocale) return *deviceLocale;
    deviceLocale = "";
    SDL_Locale* preferred = SDL_GetPreferredLocales();
    if (preferred && preferred->language) deviceLocale = preferred->language;
    if (preferred && preferred->language && preferred->country)
        *deviceLocale += std::string("_") + preferred->country;
    SDL_free(preferred);
    if (const char* languages = std::getenv("LANGUAGE")) deviceLocale = Prefer(languages, *deviceLocale);
    return *deviceLocale;
}

std::string Prefer(std::string_view languages, const std::string& locale) {
    const std::string language(languages.substr(0, languages.find_first_of(":_.@")));
    // Without a locale, the list of languages doesn't count.
    if (language.empty() || locale.empty()) return locale;
    return language + locale.substr(std::min(locale.find('_'), locale.size()));
}

void Set(std::string locale) { deviceLocale = std::move(locale); }

}  // namespace Engine::DeviceLocale
