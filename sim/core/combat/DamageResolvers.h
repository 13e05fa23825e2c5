#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

// The payload action Damage has two resolvers: one for targets without armor, and one for targets with armor.
namespace TallowSimCoreLib::Game {

namespace HealthDamageResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ArmorDamageResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
