#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "simcore/components/StatsComponent.proto.h"

namespace TallowSimCoreLib::Game {

// Every stat has a component of its own, all with the same one field; here they are reached by type. What a
// stat comes to with its modifiers is for StatCalculator to say.
namespace StatExtensions {

Stat* FindStat(GameEntity& entity, StatType type);  // null if the entity has none
const Stat* FindStat(const GameEntity& entity, StatType type);

int32_t GetCurrentStatValue(const GameEntity& entity, StatType type);               // 0 without the stat
void SetCurrentStatValue(GameEntity& entity, StatType type, int32_t currentValue);  // none is added

// The stat in the component at an index of GameComponentsLookup.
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

// Calls visit(stat) for every stat of the entity, in the order of their components. The visited one may go.
template <class Entity, class Visitor>
void ForEachStat(Entity& entity, Visitor visit) {
    (entity.Components() & StatComponents).ForEach([&](int index) {
        if (auto* stat = FindStatAt(entity, index)) visit(*stat);
    });
}

}  // namespace StatExtensions

}  // namespace TallowSimCoreLib::Game
