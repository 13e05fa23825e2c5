#pragma once

#include "sim/core/runtime/GameContext.h"

class AbilityEntry;

namespace TallowSimCoreLib::Game {

// Functions that give abilities to units. Each ability of a unit is an entity of its own, and the unit has a
// list of them.
namespace AbilityApplier {

// Adds the default abilities of the unit's behavior with this id, or of its first behavior if there is none
// with this id.
void ApplyDefaultAbilities(GameContext& context, GameEntity& unit, int32_t behaviorId);

// These functions give the unit the promotion abilities or the plant food abilities of its current behavior.
void ApplyPromotionAbilities(GameContext& context, GameEntity& unit);
void ApplyPlantFoodAbilities(GameContext& context, GameEntity& unit);

// Adds the ability to the unit's list. An ability with the trigger ON_ACTIVATE acts at once instead.
void AddAbility(GameContext& context, GameEntity& unit, const AbilityEntry& entry);

}  // namespace AbilityApplier

}  // namespace TallowSimCoreLib::Game
