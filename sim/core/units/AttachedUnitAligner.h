#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// Functions that keep attached units at the right distance: a pusher and its pushee, and the members of a
// formation.
namespace AttachedUnitAligner {

// FindPusher returns the unit that pushes this unit, and FindPushee the unit that this unit pushes. Both
// return null if there is no such unit.
GameEntity* FindPusher(GameContext& context, const GameEntity& unit);
GameEntity* FindPushee(GameContext& context, const GameEntity& unit);

int32_t GetPushedXOffset(const GameEntity& pusher);  // the distance along X from the pusher to its pushee

void AlignPushee(GameContext& context, const GameEntity& pusher, GameEntity& pushee);
void AlignPusher(GameContext& context, GameEntity& pusher, const GameEntity& pushee);
void AlignFormationChild(GameContext& context, GameEntity& child, Position parentPosition);

}  // namespace AttachedUnitAligner

}  // namespace TallowSimCoreLib::Game
