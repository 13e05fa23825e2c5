#pragma once

namespace TallowSimCoreLib::Game {

class GameEntity;

namespace MovementBehaviorDecider {

// Whether a unit walks when it has nothing better to do. Some stop at a certain distance from the house.
bool ShouldMove(const GameEntity& unit);

}  // namespace MovementBehaviorDecider

}  // namespace TallowSimCoreLib::Game
