#pragma once

#include <string>

// The language and the country that the device is set to.
namespace Engine::DeviceLocale {

const std::string& Get();      // such as "es_ES"; it may lack the country, or be empty
void Set(std::string locale);  // for tests

// Reads the locale from the environment. A desktop may show its texts in another language than that of its
// locale. The country stays that of the locale, because the country decides which laws apply.
std::string Read();

}  // namespace Engine::DeviceLocale
