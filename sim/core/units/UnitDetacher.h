#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Functions that detach units from each other: a pusher from its pushee, and the members of a formation.
namespace UnitDetacher {

// Triggers the ON_DETACHED abilities of both units, unless they are dead.
void Detach(GameContext& context, GameEntity& pusher, GameEntity& pushee);
void DetachFromPartners(GameContext& context, GameEntity& unit);  // from its pusher and its pushee

// A parent releases all its children. A child that is no parent leaves its formation. Raises no event.
void TryDetachFormation(GameContext& context, GameEntity& unit);
// Like TryDetachFormation, but a unit that is both parent and child releases its children and leaves its
// formation.
void DetachFromFormations(GameContext& context, GameEntity& unit);

}  // namespace UnitDetacher

}  // namespace TallowSimCoreLib::Game
