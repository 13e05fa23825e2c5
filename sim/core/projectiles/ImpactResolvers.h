#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Raises an event, so that the client can show the impact. Changes nothing in the battle.
namespace ImpactResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Creates new payloads where the target is hit. Linear projectiles fly on from there. All other payloads are
// resolved at once and without targets, so only actions that need no target, such as Explode, have an effect.
namespace ImpactActionsResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
