#pragma once

#include "client/combat/simbridge/ICheatCoreSimWrapper.h"

namespace Tallow {

class CombatInputRootState;
class CombatSceneState;
class InputModeState;

// The cheats that wait for a tap on the board. A banner shows which one is active; any tap ends it.
namespace CheatInputs {

void AddCheatInputs(InputModeState& mode, CombatSceneState& scene);

void CheatSetSelectedUnit(CombatInputRootState& input, int32_t unitId, int32_t level);
void EnterCheatGrantEnemyImmunityState(CombatInputRootState& input);
void EnterCheatRemoveUnitState(CombatInputRootState& input);
void EnterCheatModifyUnitStatState(CombatInputRootState& input, StatType statType, int32_t value);

}  // namespace CheatInputs

}  // namespace Tallow
