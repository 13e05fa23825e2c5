#pragma once

#include "sim/core/projectiles/LobbedMovementCalculator.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

struct BounceParams {
    LobbedMovementCalculations MovementCalculations;
    Position TargetPosition;
    bool KeepPlayingUnitAnimation = false;

    static BounceParams FromRunningBounce(
        const GameEntity& unit);  // for another that is to fly the rest of its way
};

namespace BounceStarter {

// Throws the unit along its lane. It counts as standing where it will land; cells are left to the caller
// (LandingPlace).
void StartBounce(GameContext& context, GameEntity& unit, const BounceParams& params);

}  // namespace BounceStarter

}  // namespace TallowSimCoreLib::Game
