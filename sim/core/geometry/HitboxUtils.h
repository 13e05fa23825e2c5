#pragma once

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/geometry/HitboxBounds.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game {

class GameEntity;

namespace HitboxUtils {

void SetHitbox(GameEntity& entity, const HitboxDefinition& definition);
void SetHitbox(GameEntity& entity, const HitboxBounds& bounds, HitboxShape shape);

// Returns how many tiles an extent in world units covers in addition to the first one. An extent that ends at
// the border of a tile does not cover the next tile.
int32_t GetSpan(int32_t extent);

int32_t GetRowSpan(const GameEntity& unit);
int32_t GetColumnSpan(const GameEntity& unit);
int32_t GetRowSpan(const UnitDefinition& unit);
int32_t GetColumnSpan(const UnitDefinition& unit);

}  // namespace HitboxUtils

}  // namespace TallowSimCoreLib::Game
