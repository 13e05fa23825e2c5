#pragma once

#include <string>

class DeviceTags;

namespace Tallow::DeviceTagsExtension {

// Its named values for an engineer to read, each kind ordered by key.
std::string SafeToString(const DeviceTags& tags);

}  // namespace Tallow::DeviceTagsExtension
