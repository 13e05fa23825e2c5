#pragma once

#include <google/protobuf/repeated_field.h>

#include "sim/core/runtime/GameContext.h"

// Reserves the cells for the units that a payload is going to spawn, until the payload is cleaned up.
namespace TallowSimCoreLib::Game::PayloadPredictedTargetResolver {

void ResolvePredictedTarget(GameContext& context, GameEntity& payload, InstanceId predictedTarget);
void ResolvePredictedTargets(GameContext& context, GameEntity& payload,
                             const google::protobuf::RepeatedField<int32_t>& predictedTargets);
void RemovePredictedTargets(GameContext& context, const GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::PayloadPredictedTargetResolver
