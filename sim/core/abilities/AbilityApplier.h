#pragma once

#include "sim/core/runtime/GameContext.h"

class AbilityEntry;

namespace TallowSimCoreLib::Game {

// Gives units what they can do. Each ability of a unit is an entity of its own, and the unit keeps a list of
// them.
namespace AbilityApplier {

// Those of the unit's behavior with that id, or of its first one.
void ApplyDefaultAbilities(GameContext& context, GameEntity& unit, int32_t behaviorId);

// Those of its current behavior.
void ApplyPromotionAbilities(GameContext& context, GameEntity& unit);
void ApplyPlantFoodAbilities(GameContext& context, GameEntity& unit);

// Adds the ability to the unit's list, or carries it out at once if it is one that works when it is given.
void AddAbility(GameContext& context, GameEntity& unit, const AbilityEntry& entry);

}  // namespace AbilityApplier

}  // namespace TallowSimCoreLib::Game
