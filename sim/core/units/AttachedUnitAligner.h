#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// Functions that keep attached units in their places: a pusher and its pushee, and the members of a
// formation.
namespace AttachedUnitAligner {

// Return the unit that pushes this one, and the unit that this one pushes. Null if there is none.
GameEntity* FindPusher(GameContext& context, const GameEntity& unit);
GameEntity* FindPushee(GameContext& context, const GameEntity& unit);

int32_t GetPushedXOffset(const GameEntity& pusher);  // from the pusher to its pushee

void AlignPushee(GameContext& context, const GameEntity& pusher, GameEntity& pushee);
void AlignPusher(GameContext& context, GameEntity& pusher, const GameEntity& pushee);
void AlignFormationChild(GameContext& context, GameEntity& child, Position parentPosition);

}  // namespace AttachedUnitAligner

}  // namespace TallowSimCoreLib::Game
