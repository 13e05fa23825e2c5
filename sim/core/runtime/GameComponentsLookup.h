#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/Namespaces.h"

#define COMPONENT(message, saveId, role) class message;
#include "sim/core/runtime/Components.inc"
#undef COMPONENT

namespace TallowSimCoreLib::Game {

struct ComponentRole {
    bool IsMark = false;     // has no fields, so it needs no instance, only a bit in GameEntity::Components
    bool IsUnique = false;   // at most one entity of a battle has the component
    bool IsCounter = false;  // has the field TicksRemaining, which counts down to 0
    StatType Stat = INVALID_STAT_TYPE;
};

struct ComponentInfo {
    std::string_view Name;                       // the message's name without "Component" at the end
    const google::protobuf::Message* Prototype;  // creates new instances
    int32_t SaveId;
    ComponentRole Role;
};

// The indices of the components: their positions in Components.inc.
namespace GameComponentsLookup {

enum : int {
#define COMPONENT(message, saveId, role) k##message,
#include "sim/core/runtime/Components.inc"
#undef COMPONENT
    TotalComponents
};

inline constexpr ComponentRole Plain{};
inline constexpr ComponentRole Mark{.IsMark = true};
inline constexpr ComponentRole Unique{.IsUnique = true};
inline constexpr ComponentRole UniqueMark{.IsMark = true, .IsUnique = true};
inline constexpr ComponentRole Counter{.IsCounter = true};
inline constexpr ComponentRole UniqueCounter{.IsUnique = true, .IsCounter = true};
constexpr ComponentRole Stat(StatType stat) { return {.Stat = stat}; }

template <class Component>
inline constexpr int IndexOf = -1;
template <class Component>
inline constexpr ComponentRole RoleOf;

#define COMPONENT(message, saveId, role)                \
    template <>                                         \
    inline constexpr int IndexOf<message> = k##message; \
    template <>                                         \
    inline constexpr ComponentRole RoleOf<message> = role;
#include "sim/core/runtime/Components.inc"
#undef COMPONENT

const std::array<ComponentInfo, TotalComponents>& All();
inline const ComponentInfo& Get(int index) { return All()[index]; }

int FindBySaveId(int32_t saveId);  // -1 if no component has this id
int FindByStat(StatType stat);     // -1 if the stat has no component

}  // namespace GameComponentsLookup

}  // namespace TallowSimCoreLib::Game
