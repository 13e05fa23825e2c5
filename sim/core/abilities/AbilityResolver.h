#pragma once

#include "sim/core/abilities/TriggerContext.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Fires abilities that answer an event, and turns the actions of all abilities into payloads and projectiles.
namespace AbilityResolver {

void TriggerReactionaryAbilities(GameContext& context, GameEntity& unit,
                                 const TriggerContext& triggerContext);

// The ability must be able to fire. It does so at once, or by itself from the next tick on if it takes time.
void TriggerAbility(GameContext& context, GameEntity& ability, const TriggerContext& triggerContext);

// What one action of the ability sets off.
void GeneratePayloadsForAbility(GameContext& context, GameEntity& ability, int32_t timelineGroupIndex,
                                int32_t timelineIndex);

}  // namespace AbilityResolver

}  // namespace TallowSimCoreLib::Game
