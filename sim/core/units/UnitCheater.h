#pragma once

#include "sim/core/runtime/GameContext.h"

class CheatDisableUnitMovementMessage;
class CheatForceUnitPrioritizeAbilityMessage;
class CheatModifyUnitStatMessage;
class CheatMoveUnitMessage;
class CheatRemoveAllZombiesMessage;
class CheatRemoveUnitMessage;
class CheatSetEnemyImmunityMessage;
class CheatSetUnitLevelMessage;

// Cheats for single units. If there is no unit with the id, they change nothing.
namespace TallowSimCoreLib::Game::UnitCheater {

void SetEnemyImmunity(GameContext& context, const CheatSetEnemyImmunityMessage& message);
void RemoveUnit(GameContext& context, const CheatRemoveUnitMessage& message);
void RemoveUnitAllZombies(GameContext& context, const CheatRemoveAllZombiesMessage& message);
void CheatMoveUnit(GameContext& context, const CheatMoveUnitMessage& message);
void CheatDisableUnitMovement(GameContext& context, const CheatDisableUnitMovementMessage& message);
void CheatForcePriortizeAbility(GameContext& context, const CheatForceUnitPrioritizeAbilityMessage& message);
void SetUnitLevel(GameContext& context, const CheatSetUnitLevelMessage& message);
void CheatModifyUnitStat(GameContext& context, const CheatModifyUnitStatMessage& message);

}  // namespace TallowSimCoreLib::Game::UnitCheater
