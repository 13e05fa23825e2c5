#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/MathUtil.h"

namespace TallowSimCoreLib::Game {

// A position on the board, in world units. A tile is 10000 world units long. X runs along a lane away from
// the house, Y upwards, and Z across the lanes.
struct Position {
    int32_t X = 0, Y = 0, Z = 0;

    // Reads the position from any component that has one. Also reads the speeds of a VelocityComponent.
    template <class Component>
    static Position FromComponent(const Component& component) {
        if constexpr (requires { component.Vx(); })
            return {component.Vx(), component.Vy(), component.Vz()};
        else
            return {component.X(), component.Y(), component.Z()};
    }

    template <class Component>
    void CopyTo(Component& component) const {
        component.SetX(X);
        component.SetY(Y);
        component.SetZ(Z);
    }

    constexpr bool operator==(const Position&) const = default;

    std::string ToString() const;

    static const Position Origin;
};

inline constexpr Position Position::Origin = {0, 0, 0};

constexpr Position operator+(Position a, Position b) { return {a.X + b.X, a.Y + b.Y, a.Z + b.Z}; }
constexpr Position operator*(Position a, Position b) { return {a.X * b.X, a.Y * b.Y, a.Z * b.Z}; }

// Each axis is scaled in single precision and truncated.
constexpr Position operator*(Position position, float factor) {
    auto scaled = [factor](int32_t axis) { return MathUtil::Truncate(static_cast<float>(axis) * factor); };
    return {scaled(position.X), scaled(position.Y), scaled(position.Z)};
}

// The speed along each axis, in world units per tick.
struct Speed {
    int32_t Vx = 0, Vy = 0, Vz = 0;

    template <class Component>
    void CopyTo(Component& velocity) const {
        velocity.SetVx(Vx);
        velocity.SetVy(Vy);
        velocity.SetVz(Vz);
    }

    constexpr bool operator==(const Speed&) const = default;

    std::string ToString() const;
};

}  // namespace TallowSimCoreLib::Game
