/*
 * Solves for the launch velocity and the constant downward pull that carry an object from start to
 * target in a given number of ticks. Gravity is found first, because the vertical launch speed has
 * to make up for it.
 */
#include "sim/core/projectiles/LobbedMovementCalculator.h"

#include <algorithm>
#include <cstdlib>

namespace TallowSimCoreLib::Game {

namespace {

int32_t CalculateGravity(int32_t maxHeight, int32_t startHeight, int32_t targetHeight, int32_t timeInTicks) {
    const int32_t rise = std::min(maxHeight - startHeight, maxHeight - targetHeight);
    // The divisor is 0 for 0, 1, 3 and 4 ticks and positive for 2, hence the fallback and the
    // absolute value, which keep the pull from pointing up. A rise of 400 in 20 ticks gives 10 -
    // 50 = -40, so gravity is -10.
    const int32_t divisor = timeInTicks / 2 - timeInTicks * timeInTicks / 8;
    return -std::abs(divisor != 0 ? MathUtil::Divide(rise, divisor) : rise);
}

}  // namespace

LobbedMovementCalculations LobbedMovementCalculator::CalculateVelocityAndAcceleration(Position start,
                                                                                      Position target,
                                                                                      int32_t timeInTicks,
                                                                                      int32_t desiredHeight) {
    const auto perTick = [timeInTicks](int32_t distance) {
        return timeInTicks != 0 ? MathUtil::Divide(distance, timeInTicks) : 0;
    };
    const int32_t gravity =
        CalculateGravity(std::max(target.Y, desiredHeight), start.Y, target.Y, timeInTicks);
    const int32_t speedX = perTick(std::abs(target.X - start.X) + timeInTicks - 1);  // rounded up
    // With gravity -10, 20 ticks and equal heights, Y starts at 100.
    return {.Velocity = {.X = target.X < start.X ? -speedX : speedX,
                         .Y = perTick(target.Y - start.Y) - gravity * timeInTicks / 2,
                         .Z = perTick(target.Z - start.Z)},
            .Acceleration = {.Y = gravity}};
}

}  // namespace TallowSimCoreLib::Game
