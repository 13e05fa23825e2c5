#pragma once

#include <google/protobuf/repeated_field.h>

#include "sim/core/runtime/GameContext.h"

// Keeps the cells free that the units of a payload are going to stand on, until it is cleaned up.
namespace TallowSimCoreLib::Game::PayloadPredictedTargetResolver {

void ResolvePredictedTarget(GameContext& context, GameEntity& payload, InstanceId predictedTarget);
void ResolvePredictedTargets(GameContext& context, GameEntity& payload,
                             const google::protobuf::RepeatedField<int32_t>& predictedTargets);
void RemovePredictedTargets(GameContext& context, const GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::PayloadPredictedTargetResolver
