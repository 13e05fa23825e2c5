#pragma once

namespace TallowSimCoreLib::Game {

class GameEntity;

namespace MovementTypeApplier {

// Gives a new unit the way of walking that its definition says. It must face somewhere already.
void AddMovement(GameEntity& unit);

}  // namespace MovementTypeApplier

}  // namespace TallowSimCoreLib::Game
