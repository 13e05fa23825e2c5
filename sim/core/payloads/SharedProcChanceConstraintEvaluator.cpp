#include "sim/core/payloads/SharedProcChanceConstraintEvaluator.h"

#include <algorithm>

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/targeting/RangeUtil.h"

namespace TallowSimCoreLib::Game {

namespace {

const ScalableRange* FindSharedRange(const ConstraintList& constraints, ConstraintPlace place) {
    for (const EffectConstraint& constraint : constraints) {
        if (place == ConstraintPlace::Action && constraint.HasSharedActionProcChance())
            return &constraint.SharedActionProcChance().Range();
        if (place == ConstraintPlace::Trigger && constraint.HasSharedTriggerProcChance())
            return &constraint.SharedTriggerProcChance().Range();
        if (place == ConstraintPlace::TimelineGroup && constraint.HasSharedTimelineProcChance())
            return &constraint.SharedTimelineProcChance().Range();
    }
    return nullptr;
}

bool IsRolledBefore(const EvaluatedConstraints& a, const EvaluatedConstraints& b) {
    return b.Shared && (!a.Shared || a.Shared->Min < b.Shared->Min);
}

bool TakesPartInRoll(const EvaluatedConstraints& alternative) {
    return alternative.Shared && alternative.ConstraintsAreMet;
}

int32_t GetSliceWidth(const EvaluatedConstraints& alternative) {
    return alternative.Shared->Max - alternative.Shared->Min + 1;
}

}  // namespace

void SharedProcChanceConstraintEvaluator::Add(int index, bool constraintsAreMet,
                                              const ConstraintList& constraints,
                                              const EffectContext& effectContext) {
    EvaluatedConstraints alternative = {.Index = index, .ConstraintsAreMet = constraintsAreMet, .Shared = {}};
    if (const ScalableRange* range = FindSharedRange(constraints, _place))
        alternative.Shared = {effectContext.Calculate(range->Min()), effectContext.Calculate(range->Max())};
    _alternatives.insert(std::ranges::upper_bound(_alternatives, alternative, IsRolledBefore), alternative);
}

void SharedProcChanceConstraintEvaluator::EvaluateSharedProcChanceConstraints(MtRandom& rng) {
    int32_t total = 0;
    for (const EvaluatedConstraints& alternative : _alternatives)
        if (TakesPartInRoll(alternative)) total += GetSliceWidth(alternative);
    if (total == 0) return;

    const int32_t roll = RangeUtil::ChooseInRange(rng, 0, total - 1);
    int32_t start = 0;
    for (EvaluatedConstraints& alternative : _alternatives) {
        if (!TakesPartInRoll(alternative)) continue;
        const int32_t next = start + GetSliceWidth(alternative);
        alternative.ConstraintsAreMet = RangeUtil::IsInRange(roll, start, next - 1);
        start = next;
    }
}

std::optional<int> SharedProcChanceConstraintEvaluator::LowestMetIndex() const {
    std::optional<int> lowest;
    for (const EvaluatedConstraints& alternative : _alternatives)
        if (alternative.ConstraintsAreMet)
            lowest = std::min(lowest.value_or(alternative.Index), alternative.Index);
    return lowest;
}

}  // namespace TallowSimCoreLib::Game
