#include "sim/core/geometry/HitboxBounds.h"

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "simcore/components/HitboxComponent.proto.h"

namespace TallowSimCoreLib::Game {

HitboxBounds HitboxBounds::FromDefinition(const HitboxDefinition& definition) {
    const int32_t halfWidth = definition.WidthInCentigrids() * BoardUtil::WorldUnitsPerCentiTile / 2;
    const int32_t height = definition.HeightInCentigrids() * BoardUtil::WorldUnitsPerCentiTile;
    const int32_t halfBreadth = definition.BreadthInCentigrids() * BoardUtil::WorldUnitsPerCentiTile / 2;
    return {.XMin = -halfWidth,
            .XMax = halfWidth,
            .YMin = 0,
            .YMax = height,
            .ZMin = -halfBreadth,
            .ZMax = halfBreadth};
}

HitboxBounds HitboxBounds::FromComponent(const HitboxComponent& hitbox) {
    return {hitbox.XMin(), hitbox.XMax(), hitbox.YMin(), hitbox.YMax(), hitbox.ZMin(), hitbox.ZMax()};
}

void HitboxBounds::CopyTo(HitboxComponent& hitbox) const {
    hitbox.SetXMin(XMin);
    hitbox.SetXMax(XMax);
    hitbox.SetYMin(YMin);
    hitbox.SetYMax(YMax);
    hitbox.SetZMin(ZMin);
    hitbox.SetZMax(ZMax);
}

}  // namespace TallowSimCoreLib::Game
