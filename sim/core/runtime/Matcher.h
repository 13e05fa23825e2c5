#pragma once

#include "sim/core/runtime/ComponentMask.h"

namespace TallowSimCoreLib::Game {

// Decides which entities belong to a group. An entity matches if it has all components in All, at least one
// component in Any (unless Any is empty) and no component in None. Example:
// AllOf<UnitComponent, PositionComponent>().NoneOf<StoredComponent>().
struct Matcher {
    ComponentMask All, Any, None;

    template <class... Components>
    constexpr Matcher AnyOf() const {
        return {All, Any | MaskOf<Components...>(), None};
    }
    template <class... Components>
    constexpr Matcher NoneOf() const {
        return {All, Any, None | MaskOf<Components...>()};
    }

    constexpr bool Matches(const ComponentMask& components) const {
        return components.ContainsAll(All) && (Any.IsEmpty() || components.ContainsAny(Any)) &&
               !components.ContainsAny(None);
    }
    constexpr bool operator==(const Matcher&) const = default;
};

template <class... Components>
constexpr Matcher AllOf() {
    return {.All = MaskOf<Components...>(), .Any = {}, .None = {}};
}

template <class... Components>
constexpr Matcher AnyOf() {
    return {.All = {}, .Any = MaskOf<Components...>(), .None = {}};
}

}  // namespace TallowSimCoreLib::Game
