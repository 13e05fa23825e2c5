#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Shapes.h"
#include "sim/core/targeting/TargetIds.h"

namespace TallowSimCoreLib::Game {

// Functions that find units in the areas of a pattern around an entity. If the entity faces left, the areas
// are mirrored.
namespace TargetDetector {

Rect GetAttackRect(const TargetArea& area, Position position, DirectionType orientation);

// Adds all candidates in the areas around the origin, even those off the board. If the origin is a cell, it
// counts as facing right.
void AddOverlappingTargets(TargetIds& targets, const GameEntity& origin,
                           const google::protobuf::RepeatedPtrField<TargetArea>& areas, Group& candidates);

// Adds the units in the areas of the targeting's pattern. A unit that is in several areas is added several
// times. For TARGET_TYPE_SELF and TARGET_TYPE_PUSHEE, the areas do not matter.
void AddOverlappingTargets(GameContext& context, TargetIds& targets, const GameEntity& source,
                           const TargetingDefinition& targeting);

}  // namespace TargetDetector

}  // namespace TallowSimCoreLib::Game
