#pragma once

#include "sim/core/combat/MetaStatMap.h"
#include "sim/core/runtime/GameContext.h"
#include "simcore/components/StatsComponent.proto.h"

namespace TallowSimCoreLib::Game {

// Puts stats and their modifiers on entities and takes them away. Having a stat is a state in itself: a unit
// is frozen as long as it has FREEZE_STAT, whatever that comes to.
namespace StatLifecycleUtility {

inline constexpr int32_t DefaultSpeed = 100;  // percent, of movement, attacks and cooldowns

// The entity must not have the stat yet.
Stat& AddStat(GameContext& context, GameEntity& entity, StatType type, int32_t value);
void RemoveStat(GameContext& context, GameEntity& entity, StatType type);

// After a modifier has gone: the stat goes too if both its base and its value are 0.
void RemoveStatIfSpent(GameContext& context, GameEntity& entity, const Stat& stat);

// A stat that is missing is added with base 0. The modifier merges with one of the same stack: the values add
// up, and all else is as the newer one says.
void AddStatModifier(GameContext& context, GameEntity& entity, StatModifier modifier);

void AddPermanentModifier(GameContext& context, GameEntity& entity, StatType type, int32_t value);
void RemovePermanentModifier(GameContext& context, GameEntity& entity, StatType type);  // the first there is

bool ShouldAddMetaStat(const GameEntity& entity, const MetaStatMap::MetaStatEntry& entry, StatType stat);

}  // namespace StatLifecycleUtility

}  // namespace TallowSimCoreLib::Game
