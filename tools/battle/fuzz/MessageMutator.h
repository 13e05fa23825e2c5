#pragma once

#include <google/protobuf/message.h>

#include <cstdint>
#include <limits>
#include <string>
#include <string_view>

// Numbers that may cause faults, such as the ends of the int32_t range, and the first numbers that overflow
// when they are converted to world units.
inline constexpr int32_t kExtremeNumbers[] = {
    std::numeric_limits<int32_t>::min(), -214749, -1, 0, 1, 1000, 214748,
    std::numeric_limits<int32_t>::max()};

// Changes a few fields anywhere in a message of the same type as `form`. If it changed single bytes, the
// parser would refuse most results.
std::string MutateMessage(const google::protobuf::Message& form, std::string_view bytes, uint32_t seed);
