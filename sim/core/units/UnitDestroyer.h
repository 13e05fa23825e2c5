#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Functions that destroy a unit at once, after they have released everything that depends on it. To kill or
// remove a unit, mark it with DeadComponent or RemovedComponent instead. It is then destroyed when the
// actions of the tick have been resolved.
namespace UnitDestroyer {

void DestroyUnit(GameContext& context, GameEntity& unit);  // raises no event; the caller must do that
void DestroyUnitWithRemovedMessage(GameContext& context, GameEntity& unit);

}  // namespace UnitDestroyer

}  // namespace TallowSimCoreLib::Game
