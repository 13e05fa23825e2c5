#pragma once

#include <cstdint>

namespace GameServer {

// Returns the stored start of a period, such as a day. If it lies more than one period in the future, returns
// `now` instead: the player's clock, which the server uses, was ahead when the start was stored, and the
// period would last too long. A start that lies less than one period ahead is kept, or else setting the clock
// back and forth over midnight would begin a new day each time.
inline int64_t StoredStart(int64_t start, int64_t period, int64_t now) {
    return start > now + period ? now : start;
}

}  // namespace GameServer
