#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

// Payload actions that add, heal and remove armor. Stacks are added at the bottom. Only the top stack is
// healed or removed.
namespace TallowSimCoreLib::Game {

namespace AddArmorResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ArmorHealResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace HealOrAddArmorResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace RemoveArmorStackResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
