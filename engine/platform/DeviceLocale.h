#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

// The language and the country that the device is set to.
namespace Engine::DeviceLocale {

const std::string& Get();  // such as "es_ES"; it may lack the country, or be empty
void Set(std::string locale);

// Reads the locale from the environment. A desktop may show its texts in another language than that of its
// locale. The country stays that of the locale, because the country decides which laws apply.
// `languages` are those of the program's texts. If the player has listed several languages for the desktop,
// returns the first one that is among them.
std::string Read(std::initializer_list<std::string_view> languages = {});

}  // namespace Engine::DeviceLocale
