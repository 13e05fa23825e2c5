#pragma once

#include <cstdint>
#include <string>

// What the machine is.
namespace Engine::SystemInfo {

std::string OperatingSystem();  // "Linux 6.1.0"
std::string DeviceName();       // its host name
std::string DeviceModel();      // a desktop has no model's name: its system and processor stand for it
std::string ProcessorType();
int64_t MemoryInMegabytes();

}  // namespace Engine::SystemInfo
