#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

// The bits of CollidableComponent: what a projectile reacts to.
namespace TallowSimCoreLib::Game::CollisionFlags {

inline constexpr int32_t None = 0;
inline constexpr int32_t Enemies = 2;
inline constexpr int32_t Allies = 4;
inline constexpr int32_t BoardEdges = 8;
inline constexpr int32_t Inclines = 16;

}  // namespace TallowSimCoreLib::Game::CollisionFlags
