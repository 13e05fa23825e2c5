#pragma once

#include <cstdint>

namespace GameServer {

// Returns the stored start of a period, such as a day, or `now` if that start lies more than one period in
// the future. This happens if the player's clock, which the server uses, was ahead when the start was stored.
// With such a start, the period would last too long.
//
// A start that is less far ahead is kept. Otherwise, players could begin a new day again and again by
// setting the clock back and forth.
inline int64_t StoredStart(int64_t start, int64_t period, int64_t now) {
    return start > now + period ? now : start;
}

}  // namespace GameServer
