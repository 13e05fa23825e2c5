#pragma once

#include "sim/core/abilities/TriggerContext.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"

class EffectConstraint;

namespace TallowSimCoreLib::Game {

using ConstraintList = google::protobuf::RepeatedPtrField<EffectConstraint>;

// The part of an ability to which a list of constraints belongs. Most kinds of constraint work only in some
// parts.
enum class ConstraintPlace { Action = 1, Trigger = 2, TimelineGroup = 4 };

// Everything that a constraint can ask about when it is checked.
struct ConstraintScope {
    GameContext& Context;
    EffectContext Self;                           // the unit that acts, or a payload that creates payloads
    int32_t AbilityId = 0;                        // set for ConstraintPlace::Action
    GameEntity* Ability = nullptr;                // set for ConstraintPlace::Trigger
    TriggerContext Trigger = {};                  // set for ConstraintPlace::Trigger
    InstanceId TargetId = InstanceId::InvalidId;  // set for ConstraintPlace::TimelineGroup
};

namespace ConstraintEvaluator {

// True if all constraints are met. A constraint that does not work at `place` counts as not met. Ignores
// Shared...ProcChance, which the SharedProcChanceConstraintEvaluator checks.
bool AllMet(const ConstraintList& constraints, ConstraintPlace place, const ConstraintScope& scope);

}  // namespace ConstraintEvaluator

}  // namespace TallowSimCoreLib::Game
