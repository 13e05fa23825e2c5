#include "client/foundation/util/MemoryUtils.h"

#include <fmt/format.h>
#include <malloc.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "client/foundation/log/TallowLog.h"
#include "engine/core/Time.h"

namespace Larkhill {

namespace {

constexpr double MEMORY_INFO_CACHE_SECONDS = 3;

int64_t ReadResidentSize() {
    int64_t pages = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> pages >> residentPages;
    return residentPages * sysconf(_SC_PAGESIZE);
}

}  // namespace

std::string MemoryInfo::ToString() const {
    return fmt::format("resident_size: {}\nvirtual_size: {}", resident_size, virtual_size);
}

MemoryInfo MemoryUtils::GetMemoryInfo() {
    static MemoryInfo info;
    static double nextUpdateTime = 0;
    if (const double now = Engine::Time::Real(); now >= nextUpdateTime) {
        nextUpdateTime = now + MEMORY_INFO_CACHE_SECONDS;
        info.resident_size = static_cast<int32_t>(std::min<int64_t>(ReadResidentSize(), INT32_MAX));
    }
    return info;
}

int64_t MemoryUtils::GetAvailableStorageForPath(const std::string& path) {
    std::error_code error;
    const std::filesystem::space_info space = std::filesystem::space(path, error);
    if (!error) return static_cast<int64_t>(space.available);

    Tallow::TallowLog::Error(Tallow::LogCategory::Assets,
                             fmt::format("Failure [ {} / {} ] accessing available storage at [ {} ]",
                                         -error.value(), error.message(), path));
    return 0;
}

void MemoryUtils::ForceGC() { malloc_trim(0); }

}  // namespace Larkhill
