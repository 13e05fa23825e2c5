#pragma once

#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"

class AbilityActionDefintion;

namespace TallowSimCoreLib::Game {

// For payloads that make others when they are resolved: explosions, death spots and impacts.
namespace PayloadGeneratingPayloadUtils {

// Scales by the parent's levels and its unit's tables.
EffectContext CreateEffectContext(GameContext& context, const GameEntity& parent);

// Moves the payload to the first target of its parent, if that is still there.
void SetPayloadLocation(GameContext& context, const GameEntity& parent, GameEntity& payload);

// The constraints ask about the parent, and the actions share no roll. Damage and positions come from the
// source.
void AddActions(GameContext& context, const GameEntity& parent, const GameEntity& source, GameEntity& payload,
                const google::protobuf::RepeatedPtrField<AbilityActionDefintion>& actions);

}  // namespace PayloadGeneratingPayloadUtils

}  // namespace TallowSimCoreLib::Game
