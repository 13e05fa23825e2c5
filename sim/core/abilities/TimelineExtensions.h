#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game::TimelineExtensions {

inline const TargetingDefinition& GetTargetingDefinition(const AbilityTimelineDefinition& timeline,
                                                         const AbilityDefinition& ability) {
    return timeline.InheritTriggerTargeting() ? ability.TargetDefinition() : timeline.TargetDefinition();
}

}  // namespace TallowSimCoreLib::Game::TimelineExtensions
