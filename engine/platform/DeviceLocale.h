#pragma once

#include <string>
#include <string_view>

// The language and the country that the device is set to.
namespace Engine::DeviceLocale {

const std::string& Get();      // such as "es_ES"; it may lack the country, or be empty
void Set(std::string locale);  // for tests

// Returns `locale`, but with the first language of a list such as "es:en". A desktop shows its texts in that
// language, whatever its locale says. The country stays that of the locale, because the country decides which
// laws apply.
std::string Prefer(std::string_view languages, const std::string& locale);

}  // namespace Engine::DeviceLocale
