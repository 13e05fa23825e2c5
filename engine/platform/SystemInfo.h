#pragma once

#include <cstdint>
#include <string>

namespace Engine::SystemInfo {

std::string OperatingSystem();  // such as "Linux 6.1.0"
std::string DeviceName();       // the host name
std::string DeviceModel();      // the system and the processor, because a desktop has no model name
std::string ProcessorType();
int64_t MemoryInMegabytes();

}  // namespace Engine::SystemInfo
