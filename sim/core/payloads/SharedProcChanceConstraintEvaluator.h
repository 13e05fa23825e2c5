#pragma once

#include <array>
#include <memory_resource>
#include <optional>
#include <vector>

#include "sim/core/payloads/ConstraintEvaluator.h"
#include "sim/core/payloads/EffectContext.h"

namespace TallowSimCoreLib::Game {

class MtRandom;

// One of several alternatives: an action of a timeline, an ability of a unit or a timeline group of an
// ability.
struct EvaluatedConstraints {
    struct SharedRange {
        int32_t Min, Max;
    };

    int Index;  // in its owner's list
    bool ConstraintsAreMet;
    std::optional<SharedRange> Shared;
};

// Lets exactly one of the alternatives happen that share a chance and are met otherwise. The widths of their
// ranges are their weights. Walks those without a shared chance first, then the others by rising minimum.
class SharedProcChanceConstraintEvaluator {
  public:
    explicit SharedProcChanceConstraintEvaluator(ConstraintPlace place) : _place(place) {}

    void Add(int index, bool constraintsAreMet, const ConstraintList& constraints,
             const EffectContext& effectContext);
    void EvaluateSharedProcChanceConstraints(MtRandom& rng);  // once, when all have been added

    auto begin() const { return _alternatives.begin(); }
    auto end() const { return _alternatives.end(); }
    std::optional<int> LowestMetIndex() const;

  private:
    ConstraintPlace _place;
    // Every unit asks in every tick, and few have more alternatives than fit in here.
    std::array<std::byte, 16 * sizeof(EvaluatedConstraints)> _room;
    std::pmr::monotonic_buffer_resource _memory{_room.data(), _room.size()};
    std::pmr::vector<EvaluatedConstraints> _alternatives{&_memory};
};

}  // namespace TallowSimCoreLib::Game
