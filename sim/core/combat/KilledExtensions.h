#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game::KilledExtensions {

// Adds a killer to the unit: the payload's source, or killerId. The killers decide about scores and drops. A
// unit that is hit again while it is dying can have several killers.
void AddKiller(GameEntity& unit, const GameEntity& payload);
void AddKiller(GameEntity& unit, InstanceId killerId, bool isKilledByOwnFaction, const GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::KilledExtensions
