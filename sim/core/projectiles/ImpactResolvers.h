#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Raises an event, so that the client can show the impact. Changes nothing in the battle.
namespace ImpactResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Creates new payloads where the target is hit. If they are linear projectiles, they fly on from there. All
// others take effect at once and have no targets, so they are of use only for actions without targets, such
// as Explode.
namespace ImpactActionsResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
