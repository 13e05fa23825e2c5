#pragma once

namespace TallowSimCoreLib::Game {

class GameEntity;

namespace MovementBehaviorDecider {

// True if a unit should walk while it has nothing to attack. Some units stop at a certain distance from the
// house.
bool ShouldMove(const GameEntity& unit);

}  // namespace MovementBehaviorDecider

}  // namespace TallowSimCoreLib::Game
