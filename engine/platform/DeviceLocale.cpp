#include "engine/platform/DeviceLocale.h"

#include <SDL.h>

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
    return *deviceLocale;
}

void Set(std::string locale) { deviceLocale = std::move(locale); }

}  // namespace Engine::DeviceLocale
