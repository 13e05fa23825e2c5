#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Payload actions that change what a unit can do, and when.

namespace AbilityApplicationResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Takes effect when the unit does not attack.
namespace ChangeBehaviorStateResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// A number that only decides how the unit is shown.
namespace ChangeStateResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace AutoArmResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// For whoever made the payload.
namespace UnarmSelfResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

namespace RestoreChargesResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ManualActivateAbilityResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
