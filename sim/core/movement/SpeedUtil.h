#pragma once

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/FixedPoint.h"
#include "sim/core/runtime/Position.h"

// The combat data gives speeds in centigrids per second, the simulation moves in world units per tick.
namespace TallowSimCoreLib::Game::SpeedUtil {

int32_t GetGridsPerTick(int32_t centigridsPerSecond);
int32_t GetSpeedXInCentigridsPerSecondFromWorldUnitsPerTickX(int32_t worldUnitsPerTick);  // never negative

// GetSpeed returns the speed straight ahead, and GetAngledSpeed turns it by an angle. If the unit faces left,
// the angled speed is reversed in X and in Z.
Speed GetSpeed(int32_t centigridsPerSecond, DirectionType orientation);
Speed GetAngledSpeed(int32_t centigridsPerSecond, DirectionType orientation, int32_t degrees);

// Returns the speed in the direction of the angle, and ignores the orientation. But if the angle is exactly
// 0, returns the same as GetSpeed, which uses the orientation.
Speed GetAngledSpeedFromRadians(int32_t centigridsPerSecond, DirectionType orientation, FixedPoint angle);

}  // namespace TallowSimCoreLib::Game::SpeedUtil
