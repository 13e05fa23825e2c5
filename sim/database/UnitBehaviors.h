#pragma once

#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace TallowSimCoreLib::Game::UnitBehaviors {

// Of those that share an id the first. The unit's first behavior stands in for one that it lacks; -1 if it
// has none at all.
inline int FindPlace(const UnitDefinition& unit, int32_t behaviorId) {
    for (int i = 0; i < unit.Behaviors().size(); ++i)
        if (unit.Behaviors()[i].Id() == behaviorId) return i;
    return unit.Behaviors().empty() ? -1 : 0;
}

// An empty one if the unit has none at all.
inline const UnitBehaviorDefinition& Get(const UnitDefinition& unit, int32_t behaviorId) {
    const int place = FindPlace(unit, behaviorId);
    return place < 0 ? UnitBehaviorDefinition::default_instance() : unit.Behaviors()[place];
}

}  // namespace TallowSimCoreLib::Game::UnitBehaviors
