#pragma once

#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace TallowSimCoreLib::Game::UnitBehaviors {

// Returns the index of the first behavior with this id. If there is none, returns 0, so that the unit's first
// behavior is used. Returns -1 if the unit has no behaviors at all.
inline int FindPlace(const UnitDefinition& unit, int32_t behaviorId) {
    for (int i = 0; i < unit.Behaviors().size(); ++i)
        if (unit.Behaviors()[i].Id() == behaviorId) return i;
    return unit.Behaviors().empty() ? -1 : 0;
}

// Returns the behavior that FindPlace finds, or an empty one if the unit has no behaviors.
inline const UnitBehaviorDefinition& Get(const UnitDefinition& unit, int32_t behaviorId) {
    const int place = FindPlace(unit, behaviorId);
    return place < 0 ? UnitBehaviorDefinition::default_instance() : unit.Behaviors()[place];
}

}  // namespace TallowSimCoreLib::Game::UnitBehaviors
