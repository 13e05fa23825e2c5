#pragma once

#include "combat/schemas/shared/MaterialDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Changes the material of a unit. The material decides what is seen and heard when the unit is hit.
namespace MaterialChanger {
void ChangeMaterial(GameContext& context, GameEntity& entity, UnitMaterialType material);
}

namespace ChangeMaterialResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
