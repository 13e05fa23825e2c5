#pragma once

#include <array>
#include <memory_resource>
#include <optional>
#include <vector>

#include "sim/core/payloads/ConstraintEvaluator.h"
#include "sim/core/payloads/EffectContext.h"

namespace TallowSimCoreLib::Game {

class MtRandom;

// Says whether the constraints of one alternative are met. The alternatives are the actions of a timeline,
// the abilities of a unit or the timeline groups of an ability.
struct EvaluatedConstraints {
    struct SharedRange {
        int32_t Min, Max;
    };

    int Index;  // the position of the action, ability or timeline group in its list
    bool ConstraintsAreMet;
    std::optional<SharedRange> Shared;
};

// Chooses one of several alternatives at random. An alternative takes part if it has one of the constraints
// SharedActionProcChance, SharedTriggerProcChance and SharedTimelineProcChance, and if its other constraints
// are met. The wider the Range in this constraint, the more often the alternative is chosen. Of the
// alternatives that take part, only the chosen one keeps its ConstraintsAreMet.
//
// A loop over this object visits the alternatives without such a constraint first, and then the others,
// sorted by the minimum of their Range.
class SharedProcChanceConstraintEvaluator {
  public:
    explicit SharedProcChanceConstraintEvaluator(ConstraintPlace place) : _place(place) {}

    void Add(int index, bool constraintsAreMet, const ConstraintList& constraints,
             const EffectContext& effectContext);
    void EvaluateSharedProcChanceConstraints(MtRandom& rng);  // call once, after the last Add

    auto begin() const { return _alternatives.begin(); }
    auto end() const { return _alternatives.end(); }
    std::optional<int> LowestMetIndex() const;

  private:
    ConstraintPlace _place;
    // Room for 8 alternatives, so that few evaluators need an allocation: units without a running ability use
    // an evaluator in every tick. This takes 16 places, because _memory does not reuse the places that the
    // vector leaves when it grows.
    std::array<std::byte, 16 * sizeof(EvaluatedConstraints)> _room;
    std::pmr::monotonic_buffer_resource _memory{_room.data(), _room.size()};
    std::pmr::vector<EvaluatedConstraints> _alternatives{&_memory};
};

}  // namespace TallowSimCoreLib::Game
