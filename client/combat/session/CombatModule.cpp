#include "client/combat/session/CombatModule.h"

#include "client/combat/hud/CombatHudModule.h"
#include "client/combat/objects/CombatAssetPreloader.h"
#include "client/combat/session/CombatOptionsController.h"
#include "client/combat/session/CombatStateController.h"
#include "client/combat/simbridge/GameSimulationSummary.h"

namespace Tallow {

void CombatModule::Configure() {
    Install<CombatHudModule>();
    BindConcreteType<CombatAssetPreloader>();
    BindConcreteType<CombatState>();
    BindConcreteType<CombatStateController>();
    BindConcreteType<CombatOptionsController>();
    BindConcreteType<GameSimulationSummary>();
}

}  // namespace Tallow
