#pragma once

#include "sim/core/runtime/GameContext.h"

class CheatDisableUnitMovementMessage;
class CheatForceUnitPrioritizeAbilityMessage;

// Changes of single units that developers ask for. An unknown unit changes nothing.
namespace TallowSimCoreLib::Game::UnitCheater {

void CheatDisableUnitMovement(GameContext& context, const CheatDisableUnitMovementMessage& message);
void CheatForcePriortizeAbility(GameContext& context, const CheatForceUnitPrioritizeAbilityMessage& message);

}  // namespace TallowSimCoreLib::Game::UnitCheater
