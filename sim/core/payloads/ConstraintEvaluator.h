#pragma once

#include "sim/core/abilities/TriggerContext.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"

class EffectConstraint;

namespace TallowSimCoreLib::Game {

using ConstraintList = google::protobuf::RepeatedPtrField<EffectConstraint>;

// Where a list of constraints stands in an ability. Most kinds of constraint work only in some places.
enum class ConstraintPlace { Action = 1, Trigger = 2, TimelineGroup = 4 };

// What constraints can ask about.
struct ConstraintScope {
    GameContext& Context;
    EffectContext Self;                           // a payload in explosions, death spots and impacts
    int32_t AbilityId = 0;                        // for actions
    GameEntity* Ability = nullptr;                // for triggers
    TriggerContext Trigger = {};                  // for triggers
    InstanceId TargetId = InstanceId::InvalidId;  // for timeline groups
};

namespace ConstraintEvaluator {

// Stops at the first that is not met: those after it cost no random numbers. A kind that does not work in the
// place is not met. Shared chances are, until SharedProcChanceConstraintEvaluator has had its say.
bool AllMet(const ConstraintList& constraints, ConstraintPlace place, const ConstraintScope& scope);

}  // namespace ConstraintEvaluator

}  // namespace TallowSimCoreLib::Game
