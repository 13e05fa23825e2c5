#pragma once

#include <cstdint>
#include <string>

// Converts ids and memory sizes to text and back, for the memory spy (a debug tool).
namespace VantorLiveUpdate::SpyUtility {

std::string InstanceIdToString(int64_t id);           // ids below -1000000 become hexadecimal, without a sign
int64_t InstanceStringToId(const std::string& text);  // throws std::invalid_argument if the text is no id

std::string MemSizeToString(int64_t size);         // writes "TB" instead of GB: 2^30 bytes are "1.00TB"
int32_t MemStringToSize(const std::string& text);  // 0 if the text has no unit; at most INT32_MAX

}  // namespace VantorLiveUpdate::SpyUtility
