#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Only to be seen and heard.
namespace ImpactResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Makes new payloads where the target is hit: straight shots that fly on from there, or others without
// targets, which work at once.
namespace ImpactActionsResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
