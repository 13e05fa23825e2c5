#pragma once

#include <string>
#include <string_view>

// The language and the country that the device is set to.
namespace Engine::DeviceLocale {

const std::string& Get();      // such as "es_ES"; it may lack the country, or be empty
void Set(std::string locale);  // for tests

// The locale of who prefers the first of these languages, such as "es:en". A desktop speaks that one, whatever
// its locale says; the country stays that of the locale, since it decides which laws hold.
std::string Prefer(std::string_view languages, const std::string& locale);

}  // namespace Engine::DeviceLocale
