#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/values/UnitState.h"

namespace TallowSimCoreLib::Game::UnitStateFactory {

UnitState CreateFrom(const GameEntity& unit);

// Use this for an event that is raised before the unit is promoted or supercharged, but must already say so.
UnitState CreateFrom(const GameEntity& unit, bool isPromoted, bool isSuperCharged);

}  // namespace TallowSimCoreLib::Game::UnitStateFactory
