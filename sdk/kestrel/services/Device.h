#pragma once

#include <optional>
#include <string>

namespace Kestrel::Device {

// By the keys of the application's environment, such as "systemName" or "countryCode". None for what this
// machine does not tell.
std::optional<std::string> Parameter(const std::string& key);

}  // namespace Kestrel::Device
