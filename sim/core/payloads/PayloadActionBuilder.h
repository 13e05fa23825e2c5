#pragma once

#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"

class AbilityActionDefintion;

namespace TallowSimCoreLib::Game {

// Turns the effects of an ability into the actions and values of a payload. This scales the numbers by the
// unit's levels, and converts most of them to world units and ticks.
class PayloadActionBuilder {
  public:
    // The source is a unit, or a payload that creates another payload. It provides the damage and the
    // positions.
    PayloadActionBuilder(GameContext& context, const GameEntity& source, GameEntity& payload,
                         const EffectContext& effectContext)
        : _context(context), _source(source), _payload(payload), _effectContext(effectContext) {}

    // If the constraints are met, adds all effects of the action except those with CONSTRAINTS_MUST_BE_FALSE.
    // Otherwise, adds only the effects with CONSTRAINTS_MUST_BE_FALSE.
    void AddAction(const AbilityActionDefintion& definition, bool constraintsAreMet);

  private:
    GameContext& _context;
    const GameEntity& _source;
    GameEntity& _payload;
    const EffectContext _effectContext;
};

}  // namespace TallowSimCoreLib::Game
