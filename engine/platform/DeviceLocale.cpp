#include "engine/platform/DeviceLocale.h"

#include <algorithm>
#include <cstdlib>
#include <optional>
#include <ranges>

namespace Engine::DeviceLocale {

static std::optional<std::string> deviceLocale;

// Returns the first value that is not empty, or an empty text if there is none.
static std::string_view FirstOf(std::initializer_list<const char*> variables) {
    for (const char* variable : variables)
        if (const char* value = std::getenv(variable); value && *value) return value;
    return "";
}

// Returns the first entry of a list such as "ca:es:en" that is among `languages`, or else the first entry.
static std::string_view FirstOfList(std::string_view list,
                                    std::initializer_list<std::string_view> languages) {
    const auto codeOf = [](std::string_view entry) { return entry.substr(0, entry.find_first_of(":_.@")); };
    for (const auto& entry : std::views::split(list, ':'))
        if (const auto code = codeOf({entry.begin(), entry.end()}); std::ranges::count(languages, code) > 0)
            return code;
    return codeOf(list);
}

const std::string& Get() {
    if (!deviceLocale) deviceLocale = Read();
    return *deviceLocale;
}

std::string Read(std::initializer_list<std::string_view> languages) {
    // LANGUAGE is a list, such as "es:en". It doesn't count without a locale, or in the locales "C" and
    // "POSIX", in which all programs speak English.
    std::string_view language = FirstOf({"LC_ALL", "LC_MESSAGES", "LANG"});
    if (!language.empty() && language != "C" && language != "POSIX")
        language = FirstOf({"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"});
    language = FirstOfList(language, languages);
    if (language == "C" || language == "POSIX") language = "en";
    std::string_view locale = FirstOf({"LC_ALL", "LANG"});
    locale = locale.substr(0, locale.find_first_of(".@"));
    const size_t country = locale.find('_');
    return std::string(language) + std::string(country == locale.npos ? "" : locale.substr(country));
}

void Set(std::string locale) { deviceLocale = std::move(locale); }

}  // namespace Engine::DeviceLocale
