#pragma once

#include <cstdint>
#include <string>

// Number formats of the memory spy.
namespace VantorLiveUpdate::SpyUtility {

std::string InstanceIdToString(int64_t id);           // ids below -1000000 become hexadecimal, without a sign
int64_t InstanceStringToId(const std::string& text);  // throws std::invalid_argument if the text is no id

std::string MemSizeToString(int64_t size);         // writes 2^30 bytes as "1.00TB"
int32_t MemStringToSize(const std::string& text);  // 0 if the text has no unit; at most INT32_MAX

}  // namespace VantorLiveUpdate::SpyUtility
