#pragma once

#include "combat/schemas/shared/Range.proto.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/MtRandom.h"

// Ranges include both of their ends.
namespace TallowSimCoreLib::Game::RangeUtil {

// Returns a random number from min to max. If both are equal, returns min without using the generator.
inline int32_t ChooseInRange(MtRandom& rng, int32_t min, int32_t max) {
    return min == max ? min : rng.Next(min, max + 1);
}
inline int32_t ChooseInRange(MtRandom& rng, const Range& range) {
    return ChooseInRange(rng, range.Min(), range.Max());
}
inline int32_t ChooseInRange(MtRandom& rng, const EffectContext& effectContext, const ScalableRange& range) {
    return ChooseInRange(rng, effectContext.Calculate(range.Min()), effectContext.Calculate(range.Max()));
}

constexpr bool IsInRange(int32_t value, int32_t min, int32_t max) { return min <= value && value <= max; }

inline bool IsInRange(int32_t value, const EffectContext& effectContext, const ScalableRange& range) {
    return IsInRange(value, effectContext.Calculate(range.Min()), effectContext.Calculate(range.Max()));
}

}  // namespace TallowSimCoreLib::Game::RangeUtil
