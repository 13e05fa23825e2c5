#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

namespace TallowSimCoreLib::Game {

// Puts units that are tied to each other back into their places.
namespace AttachedUnitAligner {

// Who pushes the unit, and whom it pushes. Null for nobody.
GameEntity* FindPusher(GameContext& context, const GameEntity& unit);
GameEntity* FindPushee(GameContext& context, const GameEntity& unit);

int32_t GetPushedXOffset(const GameEntity& pusher);  // from it to its pushee

void AlignPushee(GameContext& context, const GameEntity& pusher, GameEntity& pushee);
void AlignPusher(GameContext& context, GameEntity& pusher, const GameEntity& pushee);
void AlignFormationChild(GameContext& context, GameEntity& child, Position parentPosition);

}  // namespace AttachedUnitAligner

}  // namespace TallowSimCoreLib::Game
