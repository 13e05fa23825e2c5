#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::SavedObjectRules {

// What systems take for granted of the objects of a battle. A save that breaks a rule is refused at the
// start, not ticks later.

enum class Kind { Unit, Ability, Projectile };

// Empty if the object has all that its kind must have, and nothing that it must not.
std::string FindProblem(const GameEntity& object, Kind kind);

// Empty if all that the unit pushes, leads or is held by are there, and know of it.
std::string FindBrokenTie(GameContext& context, const GameEntity& unit);

}  // namespace TallowSimCoreLib::Game::SavedObjectRules
