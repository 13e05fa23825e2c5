#pragma once

#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"

class AbilityActionDefintion;

namespace TallowSimCoreLib::Game {

// Functions for payloads that create other payloads when they are resolved: explosions, death spots and
// impacts. The parent is the payload that creates the other one.
namespace PayloadGeneratingPayloadUtils {

// Returns a context that calculates values for the actions of the parent. The context uses the parent's
// levels, and the value tables of the unit that created the parent.
EffectContext CreateEffectContext(GameContext& context, const GameEntity& parent);

// Moves the payload to the first target of its parent, if that target still exists.
void SetPayloadLocation(GameContext& context, const GameEntity& parent, GameEntity& payload);

// Adds the actions to the payload, after checking their constraints for the parent. The constraint
// SharedActionProcChance always counts as met here, and no random number is drawn for it. The source provides
// the damage and the positions.
void AddActions(GameContext& context, const GameEntity& parent, const GameEntity& source, GameEntity& payload,
                const google::protobuf::RepeatedPtrField<AbilityActionDefintion>& actions);

}  // namespace PayloadGeneratingPayloadUtils

}  // namespace TallowSimCoreLib::Game
