#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/values/UnitState.h"

namespace TallowSimCoreLib::Game::UnitStateFactory {

UnitState CreateFrom(const GameEntity& unit);

// For a unit whose event is raised before it is promoted or supercharged.
UnitState CreateFrom(const GameEntity& unit, bool isPromoted, bool isSuperCharged);

}  // namespace TallowSimCoreLib::Game::UnitStateFactory
