#pragma once

#include "sim/core/combat/MetaStatMap.h"
#include "sim/core/runtime/GameContext.h"
#include "simcore/components/StatsComponent.proto.h"

namespace TallowSimCoreLib::Game {

// Functions that add stats and their modifiers to entities, and remove them. Some stats take effect by their
// presence alone: a unit is frozen as long as it has FREEZE_STAT, whatever its value.
namespace StatLifecycleUtility {

inline constexpr int32_t DefaultSpeed = 100;  // in percent; for movement, attacks and cooldowns

// Adds a stat with this value. The entity must not have the stat yet.
Stat& AddStat(GameContext& context, GameEntity& entity, StatType type, int32_t value);
void RemoveStat(GameContext& context, GameEntity& entity, StatType type);

// Removes the stat if its value is 0 with and without modifiers. Call this after a modifier was removed.
void RemoveStatIfSpent(GameContext& context, GameEntity& entity, const Stat& stat);

// Adds the modifier to its stat. If the entity does not have the stat, adds the stat with the base value 0
// first. If the stat has a modifier with the same StackId, both are merged: their values are added up, and
// everything else comes from the new modifier.
void AddStatModifier(GameContext& context, GameEntity& entity, StatModifier modifier);

void AddPermanentModifier(GameContext& context, GameEntity& entity, StatType type, int32_t value);
// Removes only the first permanent modifier of the stat.
void RemovePermanentModifier(GameContext& context, GameEntity& entity, StatType type);

bool ShouldAddMetaStat(const GameEntity& entity, const MetaStatMap::MetaStatEntry& entry, StatType stat);

}  // namespace StatLifecycleUtility

}  // namespace TallowSimCoreLib::Game
