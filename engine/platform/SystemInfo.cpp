#include "engine/platform/SystemInfo.h"

#include <sys/utsname.h>
#include <unistd.h>

namespace Engine::SystemInfo {

namespace {

utsname SystemNames() {
    utsname names{};
    uname(&names);
    return names;
}

}  // namespace

std::string OperatingSystem() { return std::string(SystemNames().sysname) + " " + SystemNames().release; }
std::string DeviceName() { return SystemNames().nodename; }
std::string DeviceModel() { return std::string(SystemNames().sysname) + " " + ProcessorType(); }
std::string ProcessorType() { return SystemNames().machine; }
int64_t MemoryInMegabytes() { return sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE) >> 20; }

}  // namespace Engine::SystemInfo
