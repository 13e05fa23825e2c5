#pragma once

#include <cstdint>
#include <string>

namespace Larkhill {

struct MemoryInfo {
    int32_t resident_size = 0;  // in bytes, at most INT32_MAX
    int32_t virtual_size = 0;   // always 0

    std::string ToString() const;
};

namespace MemoryUtils {

MemoryInfo GetMemoryInfo();  // the result may be up to 3 seconds old

// Returns the free bytes on the disk to which the path belongs, or 0 if they can't be found out.
int64_t GetAvailableStorageForPath(const std::string& path);

// Returns freed memory to the system.
void ForceGC();

}  // namespace MemoryUtils

}  // namespace Larkhill
