#pragma once

#include <optional>
#include <string>

namespace Kestrel::Device {

// Returns a fact about this device. The keys are those of the application's environment, such as "systemName"
// or "countryCode". Nullopt if the device does not tell.
std::optional<std::string> Parameter(const std::string& key);

}  // namespace Kestrel::Device
