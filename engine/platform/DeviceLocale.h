#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

// The language and the country that the device is set to.
namespace Engine::DeviceLocale {

const std::string& Get();  // such as "es_ES"; it may lack the country, or be empty
void Set(std::string locale);

// Reads the locale from the environment: the language of the desktop's texts, and the country whose laws
// apply. If the player has listed several languages, chooses the first one that is among `languages`.
std::string Read(std::initializer_list<std::string_view> languages = {});

}  // namespace Engine::DeviceLocale
