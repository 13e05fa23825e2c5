#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

// Both resolvers handle the same payload action. One is for targets without armor, the other for targets with
// armor.
namespace TallowSimCoreLib::Game {

namespace HealthDamageResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ArmorDamageResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
