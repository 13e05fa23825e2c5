#include "engine/platform/DeviceLocale.h"

#include <cstdlib>
#include <initializer_list>
#include <optional>
#include <string_view>

namespace Engine::DeviceLocale {

static std::optional<std::string> deviceLocale;

// Returns the value of the first of these environment variables that is neither missing nor empty.
static std::string_view FirstOf(std::initializer_list<const char*> variables) {
    for (const char* variable : variables)
        if (const char* value = std::getenv(variable); value && *value) return value;
    return "";
}

const std::string& Get() {
    if (!deviceLocale) deviceLocale = Read();
    return *deviceLocale;
}

std::string Read() {
    // LANGUAGE is a list, such as "es:en". It doesn't count without a locale, or in the locales "C" and
    // "POSIX", in which all programs speak English.
    std::string_view language = FirstOf({"LC_ALL", "LC_MESSAGES", "LANG"});
    if (!language.empty() && language != "C" && language != "POSIX")
        language = FirstOf({"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"});
    language = language.substr(0, language.find_first_of(":_.@"));
    if (language == "C" || language == "POSIX") language = "en";
    std::string_view locale = FirstOf({"LC_ALL", "LANG"});
    locale = locale.substr(0, locale.find_first_of(".@"));
    const size_t country = locale.find('_');
    return std::string(language) + std::string(country == locale.npos ? "" : locale.substr(country));
}

void Set(std::string locale) { deviceLocale = std::move(locale); }

}  // namespace Engine::DeviceLocale
