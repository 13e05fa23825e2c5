#pragma once

#include "sim/core/abilities/TriggerContext.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Functions that fire abilities in reaction to an event, and turn the actions of abilities into payloads and
// projectiles.
namespace AbilityResolver {

void TriggerReactionaryAbilities(GameContext& context, GameEntity& unit,
                                 const TriggerContext& triggerContext);

// Fires an ability without checking its cooldown, charges or constraints. If the ability has an action cycle,
// the cycle usually starts in the next tick. Otherwise the ability acts at once.
void TriggerAbility(GameContext& context, GameEntity& ability, const TriggerContext& triggerContext);

// Creates the payloads and projectiles for one action of the ability.
void GeneratePayloadsForAbility(GameContext& context, GameEntity& ability, int32_t timelineGroupIndex,
                                int32_t timelineIndex);

}  // namespace AbilityResolver

}  // namespace TallowSimCoreLib::Game
