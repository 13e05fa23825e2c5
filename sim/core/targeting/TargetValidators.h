#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

using TargetValidator = bool (*)(GameContext& context, const GameEntity& payload, const GameEntity& target);

// Which targets the actions of a payload can be done to.
namespace TargetValidators {

bool IsArmored(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool IsUnarmored(GameContext& context, const GameEntity& payload, const GameEntity& target);

bool IsArming(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool IsDead(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool CanMove(GameContext& context, const GameEntity& payload, const GameEntity& target);  // by itself

// Not knocked back, thrown or pulled; and not on its way to another lane either.
bool HasNoKinematicMovement(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool HasNoKinematicOrLaneMovement(GameContext& context, const GameEntity& payload, const GameEntity& target);

bool CanBeStored(GameContext& context, const GameEntity& payload, const GameEntity& target);

// Only the first heeds a resistance to lane moves, only the second a unit whose movement is disabled.
bool CanMoveToAdjacentLane(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool CanMoveToRandomLane(GameContext& context, const GameEntity& payload, const GameEntity& target);

// What every action asks of its targets: those in store are safe, and some are immune to enemies.
bool IsExposed(GameContext& context, const GameEntity& payload, const GameEntity& target);

// Not immune to the payload's damage type. Reports the attack as negated if it is.
bool IsVulnerable(GameContext& context, const GameEntity& payload, const GameEntity& target);

template <TargetValidator first, TargetValidator second>
bool Both(GameContext& context, const GameEntity& payload, const GameEntity& target) {
    return first(context, payload, target) && second(context, payload, target);
}

}  // namespace TargetValidators

}  // namespace TallowSimCoreLib::Game
