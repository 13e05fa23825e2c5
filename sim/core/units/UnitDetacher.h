#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Breaks the ties between units: that of a pusher to what it pushes, and those of a formation.
namespace UnitDetacher {

// Both answer with their abilities for it, unless they are dead.
void Detach(GameContext& context, GameEntity& pusher, GameEntity& pushee);
void DetachFromPartners(GameContext& context, GameEntity& unit);  // whichever it has

// A parent frees all its children, and a child leaves. Nobody is told.
void TryDetachFormation(GameContext& context, GameEntity& unit);
void DetachFromFormations(GameContext& context, GameEntity& unit);  // both, for a child with children

}  // namespace UnitDetacher

}  // namespace TallowSimCoreLib::Game
