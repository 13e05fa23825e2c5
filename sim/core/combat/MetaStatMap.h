/*
 * Holds a constant table that maps one stat to others, together with its lookup. The mapping has a
 * single level, because no mapped stat has an entry of its own.
 */
#pragma once

#include <span>

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/Namespaces.h"

// Lists the stats whose modifiers are also added to other stats.
namespace TallowSimCoreLib::Game::MetaStatMap {

// MappedStats does not own its stats, so it must point to arrays that live as long as the table,
// like the constants below.
struct MetaStatEntry {
    StatType Stat = INVALID_STAT_TYPE;
    bool AddStatIfNotPresent = false;  // false: modifies only stats that the unit already has
    std::span<const StatType> MappedStats = {};
};

inline constexpr StatType Speeds[] = {MOVEMENT_SPEED_RAW_STAT, ATTACK_SPEED_RAW_STAT};
inline constexpr StatType StatusEffectResistances[] = {CHILL_RESISTANCE_STAT, STUN_RESISTANCE_STAT,
                                                       FREEZE_RESISTANCE_STAT, MOVE_LANES_RESISTANCE_STAT,
                                                       KNOCKBACK_RESISTANCE_STAT};
inline constexpr StatType ArmorDamage[] = {BONUS_ARMOR_DAMAGE_STAT};

inline constexpr MetaStatEntry Entries[] = {
    {CHILL_PERCENT_STAT, true, Speeds},
    {SPEED_PERCENT_STAT, true, Speeds},
    {STATUS_EFFECT_RESISTANCE_STAT, true, StatusEffectResistances},
    {DAMAGE_STAT, false, ArmorDamage},
};

// A stat without an entry gives an empty one. Callers can therefore loop over MappedStats without
// checking for a match.
constexpr MetaStatEntry GetMappedStats(StatType stat) {
    for (const MetaStatEntry& entry : Entries)
        if (entry.Stat == stat) return entry;
    return {};
}

}  // namespace TallowSimCoreLib::Game::MetaStatMap
