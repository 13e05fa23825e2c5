#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "simcore/components/StatsComponent.proto.h"

namespace TallowSimCoreLib::Game {

// Each stat is in a component of its own. These functions find stats by their type. The current value does
// not include modifiers; use StatCalculator for that.
namespace StatExtensions {

Stat* FindStat(GameEntity& entity, StatType type);  // null if the stat is missing
const Stat* FindStat(const GameEntity& entity, StatType type);

int32_t GetCurrentStatValue(const GameEntity& entity, StatType type);  // 0 if the stat is missing
// Does nothing if the stat is missing.
void SetCurrentStatValue(GameEntity& entity, StatType type, int32_t currentValue);

// Finds a stat by the index of its component in GameComponentsLookup.
Stat* FindStatAt(GameEntity& entity, int componentIndex);
const Stat* FindStatAt(const GameEntity& entity, int componentIndex);

inline constexpr ComponentMask StatComponents = [] {
    ComponentMask stats;
#define COMPONENT(message, saveId, role)                                 \
    if (GameComponentsLookup::RoleOf<message>.Stat != INVALID_STAT_TYPE) \
        stats.Set(GameComponentsLookup::IndexOf<message>);
#include "sim/core/runtime/Components.inc"
#undef COMPONENT
    return stats;
}();

// Calls visit(stat) for every stat of the entity, in the order of their components. visit may remove the
// stat.
template <class Entity, class Visitor>
void ForEachStat(Entity& entity, Visitor visit) {
    (entity.Components() & StatComponents).ForEach([&](int index) {
        if (auto* stat = FindStatAt(entity, index)) visit(*stat);
    });
}

}  // namespace StatExtensions

}  // namespace TallowSimCoreLib::Game
