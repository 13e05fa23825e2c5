#pragma once

#include "client/combat/definition/EndCombatConfig.h"

namespace Tallow {

class CombatGuiModel;
class CombatSceneStateContext;

namespace EndCombatConfigBuilder {

EndCombatConfig CreateEndCombatConfigData(EndCombatCause cause, const CombatSceneStateContext& context,
                                          const CombatGuiModel& combatModel);
EndCombatResult DetermineEndCombatResult(EndCombatCause cause, bool hasNextStage);
void LogUnexpectedCause(EndCombatCause cause);

}  // namespace EndCombatConfigBuilder

}  // namespace Tallow
