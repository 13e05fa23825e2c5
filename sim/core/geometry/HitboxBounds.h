#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

class HitboxComponent;
class HitboxDefinition;

namespace TallowSimCoreLib::Game {

// How far an object reaches around its position, in world units.
struct HitboxBounds {
    int32_t XMin = 0, XMax = 0, YMin = 0, YMax = 0, ZMin = 0, ZMax = 0;

    // The hitbox is centred on the position in X and Z. In Y, it begins at the position.
    static HitboxBounds FromDefinition(const HitboxDefinition& definition);
    static HitboxBounds FromComponent(const HitboxComponent& hitbox);
    void CopyTo(HitboxComponent& hitbox) const;

    constexpr bool operator==(const HitboxBounds&) const = default;
};

}  // namespace TallowSimCoreLib::Game
