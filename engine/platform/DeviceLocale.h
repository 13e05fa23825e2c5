#pragma once

#include <string>

// The language and the country that the device is set to.
namespace Engine::DeviceLocale {

const std::string& Get();      // such as "es_ES"; it may lack the country, or be empty
void Set(std::string locale);  // for tests

}  // namespace Engine::DeviceLocale
