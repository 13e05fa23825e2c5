#pragma once

#include <cstdint>
#include <string_view>

namespace Engine {

// Turns a name into a number that is the same in every run. The players' records are scrambled with such
// numbers, so this must never change.
constexpr uint32_t Fnv1a(std::string_view text) {
    uint32_t hash = 2166136261u;
    for (const unsigned char byte : text)
        hash = (hash ^ byte) * 16777619u;
    return hash;
}

static_assert(Fnv1a("foobar") == 0xBF9CF968);

}  // namespace Engine
