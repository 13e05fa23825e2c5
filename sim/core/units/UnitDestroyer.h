#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// The end of every unit: whatever hangs on it is let go, then it is deleted. Units are marked with
// DeadComponent or RemovedComponent, and come here when the actions of the tick have been resolved.
namespace UnitDestroyer {

void DestroyUnit(GameContext& context, GameEntity& unit);  // leaves the event to the caller
void DestroyUnitWithRemovedMessage(GameContext& context, GameEntity& unit);

}  // namespace UnitDestroyer

}  // namespace TallowSimCoreLib::Game
