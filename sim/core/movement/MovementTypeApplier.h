#pragma once

namespace TallowSimCoreLib::Game {

class GameEntity;

namespace MovementTypeApplier {

// Sets up how a new unit walks, from its definition. The unit must have its orientation already.
void AddMovement(GameEntity& unit);

}  // namespace MovementTypeApplier

}  // namespace TallowSimCoreLib::Game
