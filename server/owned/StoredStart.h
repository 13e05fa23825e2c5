#pragma once

#include <cstdint>

namespace GameServer {

// Returns the start of a stored period, or `now` if that start lies more than one period in the future. Such
// a start was stored while the player's clock, which the server uses, was ahead, and the period would last
// too long. A start that lies less than one period ahead is kept, or else setting the clock back and forth
// over midnight would begin a new day each time.
inline int64_t StoredStart(int64_t start, int64_t period, int64_t now) {
    return start > now + period ? now : start;
}

}  // namespace GameServer
