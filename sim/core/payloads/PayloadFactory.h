#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

class AbilityDefinition;
class AbilityTimelineDefinition;
class PositionComponent;

namespace TallowSimCoreLib::Game {

// Makes payloads: what an ability does to its targets, on its way to them. A payload has the levels, faction
// and damage type of whoever made it, and so outlives him. It works when it has got its targets and
// DoActionComponent.
namespace PayloadFactory {

// With all that one timeline of the unit's ability does.
GameEntity& CreatePayload(GameContext& context, const GameEntity& source, const AbilityDefinition& ability,
                          const AbilityTimelineDefinition& timeline);

// Without actions, in the name of the ability that made the parent payload.
GameEntity& CreatePayloadEntity(GameContext& context, const GameEntity& source, InstanceId sourceId,
                                const PositionComponent& position, const GameEntity& parent);

// Without actions, tags or an ability behind it: for damage that the battle deals by itself.
inline constexpr int32_t SystemAbilityId = -2, SystemUnitId = -2;
GameEntity& CreateSystemPayloadEntity(GameContext& context, const GameEntity& source);

// Where the ability's projectiles start, seen from the unit.
Position GetProjectileSpawnOffset(GameContext& context, const GameEntity& source, int32_t abilityId);

}  // namespace PayloadFactory

}  // namespace TallowSimCoreLib::Game
