#pragma once

#include <vector>

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/values/StatValue.h"

namespace TallowSimCoreLib::Game::ArmorExtensions {

// Behind those that the entity has. Without any stacks to add, the entity gets no armor component either.
void AddArmorStacks(GameEntity& entity, const std::vector<StatValue>& stacks, bool stopsDamage);

void RemoveFirstStack(GameEntity& entity);  // and with the last one the component

StatValue CalculateCombinedValue(const ArmorComponent& armor);  // the sums over all stacks
StatValue CalculateCombinedValue(const GameEntity& entity);     // 0/0 without armor

}  // namespace TallowSimCoreLib::Game::ArmorExtensions
