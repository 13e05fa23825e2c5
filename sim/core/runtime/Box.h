/*
 * Tests whether a point lies in an axis-aligned volume; a default box contains just the origin,
 * and one with a minimum above its maximum contains nothing.
 */
#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// World units, all bounds included.
struct Box {
    int32_t XMin = 0, YMin = 0, XMax = 0, YMax = 0, ZMin = 0, ZMax = 0;

    constexpr bool Contains(int32_t x, int32_t y, int32_t z) const {
        return XMin <= x && x <= XMax && YMin <= y && y <= YMax && ZMin <= z && z <= ZMax;
    }
};

}  // namespace TallowSimCoreLib::Game
