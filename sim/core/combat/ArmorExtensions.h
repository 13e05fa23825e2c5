#pragma once

#include <vector>

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/values/StatValue.h"

namespace TallowSimCoreLib::Game::ArmorExtensions {

// Adds armor stacks below those that the entity has. Does nothing if there are no stacks to add.
void AddArmorStacks(GameEntity& entity, const std::vector<StatValue>& stacks, bool stopsDamage);

void RemoveFirstStack(GameEntity& entity);  // also removes ArmorComponent if no stack is left

StatValue CalculateCombinedValue(const ArmorComponent& armor);  // sums up all stacks
StatValue CalculateCombinedValue(const GameEntity& entity);     // {0, 0} without armor

}  // namespace TallowSimCoreLib::Game::ArmorExtensions
