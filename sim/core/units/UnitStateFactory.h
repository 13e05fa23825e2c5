#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/values/UnitState.h"

namespace TallowSimCoreLib::Game::UnitStateFactory {

UnitState CreateFrom(const GameEntity& unit);

// Takes IsPromoted and IsSuperCharged from the arguments instead of the unit. Use this for an event that is
// raised just before the unit is promoted or supercharged.
UnitState CreateFrom(const GameEntity& unit, bool isPromoted, bool isSuperCharged);

}  // namespace TallowSimCoreLib::Game::UnitStateFactory
