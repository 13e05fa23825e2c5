/*
 * Converts between speeds in centigrids per second and world units per tick, and turns them into
 * velocities along X and Z.
 */
#include "sim/core/movement/SpeedUtil.h"

#include "sim/core/movement/AngleUtil.h"
#include "sim/core/movement/OrientationUtils.h"
#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game {

namespace {

// Keeps the sign of `speed`, so a negative one points the opposite way on both axes.
Speed Turn(int32_t speed, FixedPoint angle) {
    const auto [sine, cosine] = SinCos(angle);
    return {.Vx = (speed * cosine).Floor(), .Vy = 0, .Vz = (speed * sine).Floor()};
}

}  // namespace

// Keep the order of these operations: 150 centigrids per second must be 499 world units per tick, not 500.
int32_t SpeedUtil::GetGridsPerTick(int32_t centigridsPerSecond) {
    return (FixedPoint(centigridsPerSecond) / 1000 * TallowSimTime::TickIntervalMs * 100).Floor();
}

int32_t SpeedUtil::GetSpeedXInCentigridsPerSecondFromWorldUnitsPerTickX(int32_t worldUnitsPerTick) {
    // The result has no direction. Rounding to the nearest number makes up for the loss in
    // GetGridsPerTick: 499 gives 149.7 and so 150 again.
    return Abs(FixedPoint(worldUnitsPerTick) / 100 * TallowSimTime::TickRatePerSec).Round();
}

Speed SpeedUtil::GetSpeed(int32_t centigridsPerSecond, DirectionType orientation) {
    // The sign is applied after rounding, so units facing left and right are equally fast: -333
    // and 333.
    return {.Vx = OrientationUtils::GetValueRelativeToOrientation(orientation,
                                                                  GetGridsPerTick(centigridsPerSecond))};
}

Speed SpeedUtil::GetAngledSpeed(int32_t centigridsPerSecond, DirectionType orientation, int32_t degrees) {
    // The speed is already signed here, so the angle is relative to where the unit faces.
    const Speed straight = GetSpeed(centigridsPerSecond, orientation);
    return degrees == 0 ? straight : Turn(straight.Vx, AngleUtil::ToRadians(degrees));
}

Speed SpeedUtil::GetAngledSpeedFromRadians(int32_t centigridsPerSecond, DirectionType orientation,
                                           FixedPoint angle) {
    if (angle == 0) return GetSpeed(centigridsPerSecond, orientation);
    // Here the speed is unsigned and the angle alone gives the direction. The orientation counts
    // only for an angle of 0.
    return Turn(GetGridsPerTick(centigridsPerSecond), angle);
}

}  // namespace TallowSimCoreLib::Game
