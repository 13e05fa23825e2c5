#pragma once

#include "sim/core/abilities/TriggerContext.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"

class EffectConstraint;

namespace TallowSimCoreLib::Game {

using ConstraintList = google::protobuf::RepeatedPtrField<EffectConstraint>;

// Where a list of constraints stands in an ability. Most kinds of constraint work only in some places.
enum class ConstraintPlace { Action = 1, Trigger = 2, TimelineGroup = 4 };

// What constraints are checked against.
struct ConstraintScope {
    GameContext& Context;
    EffectContext Self;                           // a unit, or a payload that makes another payload
    int32_t AbilityId = 0;                        // for actions
    GameEntity* Ability = nullptr;                // for triggers
    TriggerContext Trigger = {};                  // for triggers
    InstanceId TargetId = InstanceId::InvalidId;  // for timeline groups
};

namespace ConstraintEvaluator {

// Stops at the first constraint that is not met, so those after it draw no random numbers. A constraint that
// does not work in this place counts as not met. A shared chance counts as met here, because
// SharedProcChanceConstraintEvaluator decides about it afterwards.
bool AllMet(const ConstraintList& constraints, ConstraintPlace place, const ConstraintScope& scope);

}  // namespace ConstraintEvaluator

}  // namespace TallowSimCoreLib::Game
