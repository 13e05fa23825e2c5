#pragma once

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/payloads/EffectContext.h"

namespace TallowSimCoreLib::Game::SunDeltaCalculator {

// Returns how much sun the effect gives: a fixed amount, or an amount for each charge that an ability of the
// unit has used.
int32_t CalculateSunDelta(const AbilityEffect::ModifySunEffect& effect, const EffectContext& effectContext);

}  // namespace TallowSimCoreLib::Game::SunDeltaCalculator
