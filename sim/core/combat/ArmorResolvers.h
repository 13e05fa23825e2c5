#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

// Payload actions that give armor, mend it and take it away. Stacks are added at the bottom; the one on top
// is mended and removed.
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
