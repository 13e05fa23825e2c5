#pragma once

#include <cstdint>

namespace GameServer {

// When a period began, by what is stored. This server's clock is the player's own: had it once been a month
// ahead, what began then would last for a month, so it begins now. Less than one period ahead is left alone:
// else setting the clock back and forth over midnight would begin a new day each time.
inline int64_t StoredStart(int64_t start, int64_t period, int64_t now) {
    return start > now + period ? now : start;
}

}  // namespace GameServer
