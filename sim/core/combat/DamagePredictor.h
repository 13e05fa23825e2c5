#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Books the damage of payloads that are on their way, so that nobody shoots at a unit that is as good as
// dead.
namespace DamagePredictor {

// Until the payload is cleaned up. Only units take damage.
void PredictDamage(GameContext& context, GameEntity& payload, InstanceId targetId);

bool WillDieFromFutureDamage(const GameEntity& target);

}  // namespace DamagePredictor

}  // namespace TallowSimCoreLib::Game
