#pragma once

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/FixedPoint.h"
#include "sim/core/runtime/Position.h"

// The combat data gives speeds in centigrids per second, the simulation moves in world units per tick.
namespace TallowSimCoreLib::Game::SpeedUtil {

int32_t GetGridsPerTick(int32_t centigridsPerSecond);
int32_t GetSpeedXInCentigridsPerSecondFromWorldUnitsPerTickX(int32_t worldUnitsPerTick);  // never negative

// Straight ahead, or at an angle to it. Facing left mirrors the angled direction along the lane and across.
Speed GetSpeed(int32_t centigridsPerSecond, DirectionType orientation);
Speed GetAngledSpeed(int32_t centigridsPerSecond, DirectionType orientation, int32_t degrees);

// Towards wherever the angle points. At exactly 0 the facing decides.
Speed GetAngledSpeedFromRadians(int32_t centigridsPerSecond, DirectionType orientation, FixedPoint angle);

}  // namespace TallowSimCoreLib::Game::SpeedUtil
