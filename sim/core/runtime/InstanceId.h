/*
 * Wraps a 32-bit number as an id that converts implicitly both ways and can be a key in unordered
 * containers. A default id is 0, which is not equal to InvalidId.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// The id of a simulated object. Converts to and from its number.
struct InstanceId {
    int32_t IntValue = 0;

    constexpr InstanceId() = default;
    constexpr InstanceId(int32_t value) : IntValue(value) {}
    constexpr operator int32_t() const { return IntValue; }

    std::string ToString() const { return "InstanceId:" + std::to_string(IntValue); }

    static const InstanceId InvalidId;
};

// Defined out here because InstanceId is still incomplete inside its own body.
inline constexpr InstanceId InstanceId::InvalidId = -1;

}  // namespace TallowSimCoreLib::Game

template <>
struct std::hash<TallowSimCoreLib::Game::InstanceId> {
    size_t operator()(TallowSimCoreLib::Game::InstanceId id) const {
        // A negative id wraps around, so -1 hashes to the highest size_t.
        return static_cast<size_t>(id.IntValue);
    }
};
