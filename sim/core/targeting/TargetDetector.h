#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Shapes.h"
#include "sim/core/targeting/TargetIds.h"

namespace TallowSimCoreLib::Game {

// Finds units in the areas of a pattern around somebody. Areas are mirrored for one who faces left.
namespace TargetDetector {

Rect GetAttackRect(const TargetArea& area, Position position, DirectionType orientation);

// Whoever of the candidates is in the areas around the origin, on the board or not. A cell faces right.
void AddOverlappingTargets(TargetIds& targets, const GameEntity& origin,
                           const google::protobuf::RepeatedPtrField<TargetArea>& areas, Group& candidates);

// For a targeting with a pattern. A unit that several areas reach is added as often.
void AddOverlappingTargets(GameContext& context, TargetIds& targets, const GameEntity& source,
                           const TargetingDefinition& targeting);

}  // namespace TargetDetector

}  // namespace TallowSimCoreLib::Game
