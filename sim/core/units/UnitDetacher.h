#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Functions that detach units from each other: a pusher from its pushee, and the members of a formation.
namespace UnitDetacher {

// Detaches the pushee from its pusher. Triggers the ON_DETACHED abilities of both units, unless they are
// dead.
void Detach(GameContext& context, GameEntity& pusher, GameEntity& pushee);
void DetachFromPartners(GameContext& context, GameEntity& unit);  // from its pusher and its pushee

// If the unit is the parent of a formation, releases all its children. Otherwise, if it is a child, takes it
// out of its formation. Raises no event.
void TryDetachFormation(GameContext& context, GameEntity& unit);
// Releases all children of the unit, and also takes the unit out of the formation of its own parent. If the
// unit is both a parent and a child, TryDetachFormation only releases the children.
void DetachFromFormations(GameContext& context, GameEntity& unit);

}  // namespace UnitDetacher

}  // namespace TallowSimCoreLib::Game
