#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/values/UnitState.h"

namespace TallowSimCoreLib::Game::UnitStateFactory {

UnitState CreateFrom(const GameEntity& unit);

// Creates the state of the unit, but with these values of IsPromoted and IsSuperCharged instead of the unit's
// own values. Use this for an event that is raised just before the unit is promoted or supercharged.
UnitState CreateFrom(const GameEntity& unit, bool isPromoted, bool isSuperCharged);

}  // namespace TallowSimCoreLib::Game::UnitStateFactory
