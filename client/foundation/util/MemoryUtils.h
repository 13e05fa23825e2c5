#pragma once

#include <cstdint>
#include <string>

namespace Larkhill {

struct MemoryInfo {
    int32_t resident_size = 0;  // in bytes, as far as they can be counted here
    int32_t virtual_size = 0;   // not known

    std::string ToString() const;
};

namespace MemoryUtils {

MemoryInfo GetMemoryInfo();  // at most 3 seconds old

// In bytes; 0 if it cannot be found out.
int64_t GetAvailableStorageForPath(const std::string& path);

// Gives the system back what was freed.
void ForceGC();

}  // namespace MemoryUtils

}  // namespace Larkhill
