#pragma once

#include "sim/core/payloads/EffectContext.h"
#include "simcore/components/StatsComponent.proto.h"

namespace TallowSimCoreLib::Game::StatModifierFactory {

// Without a duration, it is permanent.
StatModifier Create(const EffectContext& effectContext, const ModifierData& data,
                    const EffectDuration& duration);

}  // namespace TallowSimCoreLib::Game::StatModifierFactory
