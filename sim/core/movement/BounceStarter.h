#pragma once

#include "sim/core/projectiles/LobbedMovementCalculator.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

struct BounceParams {
    LobbedMovementCalculations MovementCalculations;
    Position TargetPosition;
    bool KeepPlayingUnitAnimation = false;

    // Returns the rest of the unit's current bounce, so that another unit can move in the same way.
    static BounceParams FromRunningBounce(const GameEntity& unit);
};

namespace BounceStarter {

// Throws the unit along its lane. From now on, the unit counts as standing where it will land. If the unit
// needs cells there, the caller must reserve them (LandingPlace).
void StartBounce(GameContext& context, GameEntity& unit, const BounceParams& params);

}  // namespace BounceStarter

}  // namespace TallowSimCoreLib::Game
