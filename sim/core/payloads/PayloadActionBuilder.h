#pragma once

#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameContext.h"

class AbilityActionDefintion;

namespace TallowSimCoreLib::Game {

// Turns the effects of an ability into the actions and values of a payload. All numbers are final then:
// scaled by the unit's levels, in world units and ticks.
class PayloadActionBuilder {
  public:
    // Damage and positions come from the source: the unit, or a payload that makes another.
    PayloadActionBuilder(GameContext& context, const GameEntity& source, GameEntity& payload,
                         const EffectContext& effectContext)
        : _context(context), _source(source), _payload(payload), _effectContext(effectContext) {}

    // Adds the effects that are meant for this outcome of the constraints.
    void AddAction(const AbilityActionDefintion& definition, bool constraintsAreMet);

  private:
    GameContext& _context;
    const GameEntity& _source;
    GameEntity& _payload;
    const EffectContext _effectContext;
};

}  // namespace TallowSimCoreLib::Game
