#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Payload actions that change what a unit can do, and when.

namespace AbilityApplicationResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Switches the target to another of its behaviors, as soon as the target is not attacking.
namespace ChangeBehaviorStateResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Changes the state of the target. The state is a number that only decides how the unit is shown.
namespace ChangeStateResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace AutoArmResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// The payload's source is disarmed, and must arm itself again. The action needs no targets.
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
