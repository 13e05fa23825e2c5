#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

using TargetValidator = bool (*)(GameContext& context, const GameEntity& payload, const GameEntity& target);

// Which targets the actions of a payload can be done to.
namespace TargetValidators {

bool IsArmored(GameContext& context, const GameEntity& payload, const GameEntity& target);
bool IsUnarmored(GameContext& context, const GameEntity& payload, const GameEntity& target);

// What every action asks of its targets: those in store are out of reach, and some are immune to enemies.
bool IsWithinReach(GameContext& context, const GameEntity& payload, const GameEntity& target);

// Not immune to the payload's damage type. Reports the attack as negated if it is.
bool IsVulnerable(GameContext& context, const GameEntity& payload, const GameEntity& target);

template <TargetValidator first, TargetValidator second>
bool Both(GameContext& context, const GameEntity& payload, const GameEntity& target) {
    return first(context, payload, target) && second(context, payload, target);
}

}  // namespace TargetValidators

}  // namespace TallowSimCoreLib::Game
