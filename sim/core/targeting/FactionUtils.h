/*
 * Reads and writes an entity's faction through its two marker components, and maps a faction to
 * its opponent.
 */
#pragma once

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/runtime/GameEntity.h"

namespace TallowSimCoreLib::Game::FactionUtils {

// An entity with both components counts as a plant.
inline Faction GetFaction(const GameEntity& entity) {
    return entity.Has<PlantComponent>() ? PLANTS : entity.Has<ZombieComponent>() ? ZOMBIES : NO_FACTION;
}

// Two entities without a faction count as the same faction, because both give NO_FACTION.
inline bool AreSameFaction(const GameEntity& a, const GameEntity& b) {
    return GetFaction(a) == GetFaction(b);
}

inline void AssignFactionFrom(const GameEntity& source, GameEntity& target) {
    target.Set<PlantComponent>(source.Has<PlantComponent>());
    target.Set<ZombieComponent>(source.Has<ZombieComponent>());
}

constexpr Faction GetOpposingFaction(Faction faction) {
    return faction == PLANTS ? ZOMBIES : faction == ZOMBIES ? PLANTS : NO_FACTION;
}

}  // namespace TallowSimCoreLib::Game::FactionUtils
