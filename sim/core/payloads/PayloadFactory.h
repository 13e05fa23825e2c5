#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

class AbilityDefinition;
class AbilityTimelineDefinition;
class PositionComponent;

namespace TallowSimCoreLib::Game {

// Functions that create payloads. A payload carries the actions of an ability to its targets. It has its own
// copy of its source's levels, faction and damage type, so it can outlive the source. It takes effect once it
// has DoActionComponent.
namespace PayloadFactory {

// Creates a payload with the actions of one timeline of the ability.
GameEntity& CreatePayload(GameContext& context, const GameEntity& source, const AbilityDefinition& ability,
                          const AbilityTimelineDefinition& timeline);

// Creates a payload without actions. The new payload belongs to the same ability as the parent payload.
GameEntity& CreatePayloadEntity(GameContext& context, const GameEntity& source, InstanceId sourceId,
                                const PositionComponent& position, const GameEntity& parent);

// If the damage of a payload comes from no ability, the payload has these ids. CreateSystemPayloadEntity
// creates such a payload, without actions or tags.
inline constexpr int32_t SystemAbilityId = -2, SystemUnitId = -2;
GameEntity& CreateSystemPayloadEntity(GameContext& context, const GameEntity& source);

// Returns the position where the ability's projectiles start, relative to the source.
Position GetProjectileSpawnOffset(GameContext& context, const GameEntity& source, int32_t abilityId);

}  // namespace PayloadFactory

}  // namespace TallowSimCoreLib::Game
