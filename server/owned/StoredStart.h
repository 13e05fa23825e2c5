#pragma once

#include <cstdint>

namespace GameServer {

// Returns the stored start of a period, such as a day. If it is more than one period ahead, because the clock
// was wrong, returns `now` instead.
//
// A start that is less far ahead is kept, or else players could begin new days by setting the clock back and
// forth.
inline int64_t StoredStart(int64_t start, int64_t period, int64_t now) {
    return start > now + period ? now : start;
}

}  // namespace GameServer
