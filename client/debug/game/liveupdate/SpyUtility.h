#pragma once

#include <cstdint>
#include <string>

// Number formats of the memory spy.
namespace VantorLiveUpdate::SpyUtility {

std::string InstanceIdToString(int64_t id);           // below -1000000 in hexadecimal, without a sign
int64_t InstanceStringToId(const std::string& text);  // throws std::invalid_argument

std::string MemSizeToString(int64_t size);         // "TB" stands for 2^30 bytes
int32_t MemStringToSize(const std::string& text);  // 0 without a unit; clamped to 32 bits

}  // namespace VantorLiveUpdate::SpyUtility
