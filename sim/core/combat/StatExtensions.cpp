/*
 * Finds the stat inside an entity's component through a table of functions, one for each component
 * in Components.inc. A stat type is first turned into a component index, and the index then
 * selects both the function and the component.
 */
#include "sim/core/combat/StatExtensions.h"

namespace TallowSimCoreLib::Game {

namespace {

using StatOfComponent = Stat& (*)(google::protobuf::Message&);

// The cast relies on the table: the function at an index may only get the component with that
// index.
template <class Component>
constexpr StatOfComponent FindStatOf() {
    if constexpr (GameComponentsLookup::RoleOf<Component>.Stat != INVALID_STAT_TYPE)
        return [](google::protobuf::Message& component) -> Stat& {
            return *static_cast<Component&>(component).MutableData();
        };
    else
        return nullptr;
}

// For each component, the function that returns the stat in it. Null for components that hold no stat.
constexpr StatOfComponent kStatOf[] = {
#define COMPONENT(message, saveId, role) FindStatOf<message>(),
#include "sim/core/runtime/Components.inc"
#undef COMPONENT
};

}  // namespace

// A negative index means that no component holds the stat type, so it is tested before the table
// is read.
Stat* StatExtensions::FindStatAt(GameEntity& entity, int componentIndex) {
    if (componentIndex < 0 || kStatOf[componentIndex] == nullptr || !entity.HasAt(componentIndex))
        return nullptr;
    return &kStatOf[componentIndex](entity.GetAt(componentIndex));
}

const Stat* StatExtensions::FindStatAt(const GameEntity& entity, int componentIndex) {
    return FindStatAt(const_cast<GameEntity&>(entity), componentIndex);
}

Stat* StatExtensions::FindStat(GameEntity& entity, StatType type) {
    return FindStatAt(entity, GameComponentsLookup::FindByStat(type));
}

const Stat* StatExtensions::FindStat(const GameEntity& entity, StatType type) {
    return FindStatAt(entity, GameComponentsLookup::FindByStat(type));
}

// A result of 0 can also be a real value. Use FindStat to learn whether the stat is there.
int32_t StatExtensions::GetCurrentStatValue(const GameEntity& entity, StatType type) {
    const Stat* stat = FindStat(entity, type);
    return stat != nullptr ? stat->CurrentValue() : 0;
}

// Replaces only the base value. The modifiers stay, and a value of 0 does not remove the stat.
void StatExtensions::SetCurrentStatValue(GameEntity& entity, StatType type, int32_t currentValue) {
    if (Stat* stat = FindStat(entity, type)) stat->SetCurrentValue(currentValue);
}

}  // namespace TallowSimCoreLib::Game
