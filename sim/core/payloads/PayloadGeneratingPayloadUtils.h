#pragma once

#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"

class AbilityActionDefintion;

namespace TallowSimCoreLib::Game {

// Functions for payloads that create another payload when they are resolved, such as an explosion, an impact,
// or an effect on the cell where a unit has died. The parent is the payload that creates the other one.
namespace PayloadGeneratingPayloadUtils {

// Returns a context that calculates values for the payloads that the parent creates. It uses the parent's
// levels, and the value tables of the unit from which the parent comes.
EffectContext CreateEffectContext(GameContext& context, const GameEntity& parent);

// Moves the payload to the first target of its parent, if that target still exists.
void SetPayloadLocation(GameContext& context, const GameEntity& parent, GameEntity& payload);

// Adds the actions to `payload`. Their constraints are checked for `parent`, but SharedActionProcChance
// always counts as met, and no random number is drawn for it. The damage and the positions come from
// `source`.
void AddActions(GameContext& context, const GameEntity& parent, const GameEntity& source, GameEntity& payload,
                const google::protobuf::RepeatedPtrField<AbilityActionDefintion>& actions);

}  // namespace PayloadGeneratingPayloadUtils

}  // namespace TallowSimCoreLib::Game
