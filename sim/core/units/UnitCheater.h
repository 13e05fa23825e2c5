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

// Functions that carry out cheats for units. If a cheat names a unit that does not exist, it changes nothing.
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
