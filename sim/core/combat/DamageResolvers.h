#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

// Damage meets the armor first. Both resolvers answer the same action, each for its kind of target.
namespace TallowSimCoreLib::Game {

namespace HealthDamageResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ArmorDamageResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
