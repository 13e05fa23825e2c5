#pragma once

#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"

class AbilityActionDefintion;

namespace TallowSimCoreLib::Game {

// Functions for payloads that create other payloads when they are resolved: explosions, death spots and
// impacts. The parent is the payload that creates the other one.
namespace PayloadGeneratingPayloadUtils {

// Returns a context that scales values by the levels of the parent, with the tables of the unit that created
// the parent.
EffectContext CreateEffectContext(GameContext& context, const GameEntity& parent);

// Moves the payload to the first target of its parent, if that target still exists.
void SetPayloadLocation(GameContext& context, const GameEntity& parent, GameEntity& payload);

// Checks the constraints of the actions against the parent. Shared chances are not rolled: they all count as
// met. The source provides the damage and the positions.
void AddActions(GameContext& context, const GameEntity& parent, const GameEntity& source, GameEntity& payload,
                const google::protobuf::RepeatedPtrField<AbilityActionDefintion>& actions);

}  // namespace PayloadGeneratingPayloadUtils

}  // namespace TallowSimCoreLib::Game
