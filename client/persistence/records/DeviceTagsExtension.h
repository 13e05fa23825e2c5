#pragma once

#include <string>

class DeviceTags;

namespace Tallow::DeviceTagsExtension {

// Returns the named values in `tags` as text for debugging. The values of each type are sorted by key.
std::string SafeToString(const DeviceTags& tags);

}  // namespace Tallow::DeviceTagsExtension
