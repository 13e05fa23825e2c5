/*
 * Gives the number of a unit definition its own type, which converts implicitly in both
 * directions, and an exception that names the id whose definition is missing.
 */
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// The id of a unit definition. Converts to and from its number.
struct UnitId {
    int32_t IntValue = 0;

    constexpr UnitId() = default;
    constexpr UnitId(int32_t value) : IntValue(value) {}
    constexpr operator int32_t() const { return IntValue; }

    std::string ToString() const { return "UnitId:" + std::to_string(IntValue); }

    static const UnitId Invalid;
};

// Defined here because UnitId is incomplete inside its own body. A default UnitId is 0, so it does
// not equal Invalid.
inline constexpr UnitId UnitId::Invalid = -1;

class MissingUnitDefinitionException : public std::runtime_error {
  public:
    explicit MissingUnitDefinitionException(UnitId id)
        : std::runtime_error("Missing unit definition for " + id.ToString()) {}
};

}  // namespace TallowSimCoreLib::Game
