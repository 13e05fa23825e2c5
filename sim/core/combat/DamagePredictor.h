#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Predicts the damage that payloads are going to deal. Abilities can ask for this, so that they do not choose
// a target that will die anyway (see MustBeAlive).
namespace DamagePredictor {

// Adds the payload's damage to the predicted damage of the target, until the payload is cleaned up. Does
// nothing if the target is not a unit.
void PredictDamage(GameContext& context, GameEntity& payload, InstanceId targetId);

bool WillDieFromFutureDamage(const GameEntity& target);

}  // namespace DamagePredictor

}  // namespace TallowSimCoreLib::Game
