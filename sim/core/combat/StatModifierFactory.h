#pragma once

#include "sim/core/payloads/EffectContext.h"
#include "simcore/components/StatsComponent.proto.h"

namespace TallowSimCoreLib::Game::StatModifierFactory {

// Creates a modifier for a stat. The modifier is permanent if no duration is set.
StatModifier Create(const EffectContext& effectContext, const ModifierData& data,
                    const EffectDuration& duration);

}  // namespace TallowSimCoreLib::Game::StatModifierFactory
