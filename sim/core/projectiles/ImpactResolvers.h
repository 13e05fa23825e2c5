#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Only tells the client about the impact. The battle does not change.
namespace ImpactResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Creates new payloads where the target is hit. Linear projectiles fly on from there. Other payloads take
// effect at once and have no targets, so they are of use only for actions without targets, such as Explode.
namespace ImpactActionsResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
