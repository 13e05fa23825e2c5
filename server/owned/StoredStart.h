#pragma once

#include <cstdint>

namespace GameServer {

// Returns the stored start of a period, such as a day. If the player's clock was far ahead when the start was
// stored, returns `now` instead, or else the period would last too long.
//
// A start that is at most one period ahead is kept. Otherwise, players could begin a new day again and again
// by setting the clock back and forth.
inline int64_t StoredStart(int64_t start, int64_t period, int64_t now) {
    return start > now + period ? now : start;
}

}  // namespace GameServer
