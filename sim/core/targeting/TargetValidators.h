#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

using TargetValidator = bool (*)(GameContext& context, const GameEntity& payload, const GameEntity& target);

// Functions that check whether an action of a payload may be applied to a target.
namespace TargetValidators {

bool IsArmored(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool IsUnarmored(GameContext& context, const GameEntity& payload, const GameEntity& target);

bool IsArming(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool IsDead(GameContext& context, const GameEntity& payload, const GameEntity& target);
// True if the target is able to walk.
bool CanMove(GameContext& context, const GameEntity& payload, const GameEntity& target);

// True if the target is not being knocked back, thrown or pulled. The second function also requires that it
// is not changing lanes.
bool HasNoKinematicMovement(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool HasNoKinematicOrLaneMovement(GameContext& context, const GameEntity& payload, const GameEntity& target);

bool CanBeStored(GameContext& context, const GameEntity& payload, const GameEntity& target);

// CanMoveToAdjacentLane is false for units that resist lane changes, CanMoveToRandomLane for units whose
// movement is disabled.
bool CanMoveToAdjacentLane(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool CanMoveToRandomLane(GameContext& context, const GameEntity& payload, const GameEntity& target);

// False if the target is stored in another unit, or if its immunity to enemies protects it from this payload.
// Every action checks this for each target.
bool IsExposed(GameContext& context, const GameEntity& payload, const GameEntity& target);

// False if the payload comes from an enemy, and the target is immune to the payload's damage type. In that
// case, also raises DamageTypeAttackNegated.
bool IsVulnerable(GameContext& context, const GameEntity& payload, const GameEntity& target);

template <TargetValidator first, TargetValidator second>
bool Both(GameContext& context, const GameEntity& payload, const GameEntity& target) {
    return first(context, payload, target) && second(context, payload, target);
}

}  // namespace TargetValidators

}  // namespace TallowSimCoreLib::Game
