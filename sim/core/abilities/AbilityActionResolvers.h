#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Payload actions that change what a unit can do, and when.

namespace AbilityApplicationResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// The change of behavior takes effect as soon as the unit is not attacking.
namespace ChangeBehaviorStateResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// The state is a number that only decides how the unit is shown.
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
